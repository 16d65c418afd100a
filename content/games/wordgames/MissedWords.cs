using ContentPack.Activities;
using ContentPack.Building;
using ContentPack.Lessons;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace ContentPack.Games.WordGames;

/// <summary>How moles ask for a word that a child got wrong in an earlier lesson. The service puts it into their next game.</summary>
internal static class MissedWords
{
    public static Product Write(Course course)
    {
        var lastGames = course.Games.GroupBy(static game => game.World).ToDictionary(static games => games.Key, static games => games.Last());
        var questions = new LpWordTapper.Round
        {
            Phases =
            {
                course.Worlds.Where(lastGames.ContainsKey).SelectMany(static world => world.Words, (world, word) => new LpWordTapper.Phase
                {
                    Label = word.Text,
                    CorrectWord = word.ToContent(),

                    // Without any, no mole asks for it.
                    IncorrectWords = { course.Alike.IsEverywhere(word) ? [] : WrongFor(word, lastGames[world]) },
                }),
            },
        };
        return Product.Text("questions.json", new JObject { ["round"] = ActivityFile.Json(questions) }.ToString(Formatting.None));

        IEnumerable<LpActivityV2.Word> WrongFor(Word word, Game game) =>
            course.WrongAnswers.For(game, word, Holes.Most - 1).Select(static other => other.ToContent());
    }
}
