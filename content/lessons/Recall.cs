using System.Collections.Concurrent;

namespace ContentPack.Lessons;

/// <summary>What a child has learned by a certain game, and what of it is to come back there.</summary>
public sealed class Recall(Course course)
{
    // A word is asked for again that many worlds after its own: the longer it is known, the more seldom.
    private static readonly int[] Steps = [1, 3, 6, 10, 15];

    private readonly ConcurrentDictionary<string, IReadOnlyList<Word>> _known = [];

    /// <summary>All words up to the game's own lesson, in the order in which they were learned.</summary>
    public IReadOnlyList<Word> KnownAt(Game game) => _known.GetOrAdd(game.Lesson.Id, id =>
    {
        var lesson = game.World.Lessons.TakeWhile(lesson => lesson.Id != id).Count();
        return
        [
            .. course.Worlds.Take(game.World.Number - 1).SelectMany(static world => world.Words),
            .. game.World.Words.Where(word => LessonOf(word, game.World) <= lesson),
        ];
    });

    /// <summary>How many worlds the word is away from its next or last return; 0 when it is due.</summary>
    public int WaitOf(Word word, Game game)
    {
        var age = game.World.Number - course.WorldOf(word).Number;
        return Steps.Min(step => Math.Abs(step - age));
    }

    /// <summary>The world's own questions, and one each from the world before and from four worlds ago.</summary>
    public IEnumerable<Question> QuestionsFor(Game game)
    {
        var place = game.World.Number % 2 == 1 ? 1 : 2; // So each time another question of a world comes back.
        return game.World.Questions.Concat(Back(game.World, 4, 1).Select(world => world.Questions.ElementAtOrDefault(place)).OfType<Question>());
    }

    /// <summary>The world's own conversations, and one each from the world before and from three worlds ago, with the place of each.</summary>
    public IEnumerable<(Conversation Talk, World Place)> ConversationsFor(Game game) =>
        game.World.Conversations.Select(talk => (talk, game.World))
            .Concat(Back(game.World, 3, 1).SelectMany(static world => world.Conversations.Take(1).Select(talk => (talk, world))));

    private IEnumerable<World> Back(World world, params IEnumerable<int> steps) =>
        steps.Select(step => course.Worlds.ElementAtOrDefault(world.Number - 1 - step)).OfType<World>();

    /// <summary>A word is new in the first lesson whose games name it. What none names is known at the end.</summary>
    private static int LessonOf(Word word, World world)
    {
        var lesson = world.Lessons.TakeWhile(lesson => !lesson.Games.Any(entry => entry.Names(word.Id))).Count();
        return Math.Min(lesson, world.Lessons.Count - 1);
    }
}
