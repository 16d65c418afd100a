using App.Activities;
using App.Activities.Frame.ScoreScreen;
using App.Activities.Speaking;
using App.LearningPath.Scripts;
using App.Loading;
using App.TicketScreen.Scripts;
using App.UI.Media.Controls;
using App.UI.Scripts;
using Kivo.Tests.LearningPath;
using Newtonsoft.Json.Linq;
using Zerin.BookPlayer.V3;
using Zerin.Engine;
using Zerin.State;

namespace Kivo.Tests.Play;

/// <summary>
/// A child that leaves a game, at whatever moment and in whatever way, stands on a path that answers, and has all that it
/// has won.
/// </summary>
public sealed class LeavingTests
{
    private const int Games = 20;

    // Who has no microphone gets so long to speak; then it has answered.
    private const double SecondsToSpeak = 3.1;

    private const double SecondsToPopupsEnd = 2;

    // It is won when it is shown.
    private const string Painting = "ART";

    // There is nothing to answer: they are won with their last word, which is said in this second.
    private static readonly Dictionary<string, double> LastWords = new() { ["ANIMATION"] = 2, ["BOOK"] = 13.4, ["READ_TO_ME"] = 2, ["SONG"] = 5 };

    private enum Moment
    {
        Loading,
        Greeting,
        FirstDeed,
        Reaction,
        Later,
        Stars,
        Checkmark,
        Tickets,
    }

    /// <summary>One of each kind, but not the one whose film is gone: there is nothing to leave.</summary>
    public static TheoryData<int> Activities => [.. TestHome.Activities.Where(static id => id != 3001).DistinctBy(TestHome.KindOf)];

    public static TheoryData<int> Won => [.. TestHome.Activities.DistinctBy(TestHome.KindOf).Where(static id => TestHome.KindOf(id) != Painting)];

    /// <summary>Praise, a machine that looks, a walk, the band that plays on: whatever comes after it is only told.</summary>
    [Theory]
    [MemberData(nameof(Won))]
    public void Whoever_leaves_with_the_last_answer_or_word_wins_as_much_as_who_stays_to_the_end(int id)
    {
        using var lessons = new OwnLessons([[[id], [id], [id]]]);
        using var home = new TestHome(options => options with { ContentFolder = lessons.Folder });
        using var path = new PathVisit(home);
        Play(path, id); // The first time there may be more to do, as something is explained.
        var (answers, won) = Play(path, id);
        path.Network.Delay("ActivitySession/End", seconds: 3); // The child is back first, and sees its stars and tickets come.
        Assert.Equal(won, Play(path, id, answers).Won);
        Assert.Equal(path.Tickets, path.Find<TicketReadout>().AmountOfTickets);
        Assert.Empty(path.Faults);

        // Parents read nothing else: all of it was right.
        Assert.All(path.ToldWords, static word => Assert.True(word.IsRight));
        path.Quit();
        var answered = File.ReadLines(Path.Combine(home.DataFolder, "events.jsonl")).Select(JObject.Parse).Where(static e => (string?)e["event_type"] == "activity.question.answer");
        Assert.All(answered, static e => Assert.Equal((true, (float)e["data"]!["rating_possible"]!), ((bool)e["data"]!["correct"]!, (float)e["data"]!["rating_earned"]!)));
    }

    [Theory]
    [MemberData(nameof(Activities))]
    public void Whoever_leaves_a_game_is_back_on_a_path_that_answers_and_has_all_it_has_won(int id)
    {
        using var lessons = new OwnLessons([[.. Enumerable.Repeat(new[] { id }, Games)]]);
        using var home = new TestHome(options => options with { ContentFolder = lessons.Folder });
        var path = new PathVisit(home);
        try
        {
            foreach (var moment in new[] { Moment.Loading, Moment.Greeting, Moment.FirstDeed, Moment.Later })
            {
                LeaveBy(moment, path, PressBack);
                Assert.Empty(path.Faults);
            }

            foreach (var moment in new[] { Moment.Loading, Moment.Reaction, Moment.Stars, Moment.Checkmark, Moment.Tickets })
            {
                LeaveBy(moment, path, static game => game.Dispose(), () => path = new PathVisit(home));
                Assert.Empty(path.Faults);
            }
        }
        finally
        {
            path.Dispose();
        }
    }

    /// <param name="path">Where the game is the next one.</param>
    /// <param name="id">Its number.</param>
    /// <param name="answers">After so many, or with the last word, the child leaves.</param>
    private static (int Answers, (int Stars, int Tickets) Won) Play(PathVisit path, int id, int answers = int.MaxValue)
    {
        var before = Open(path);
        var (child, activity) = (new SkilledChild(path), path.Find<Activity>());
        if (LastWords.TryGetValue(TestHome.KindOf(id), out var lastWord))
        {
            Listen(path, answers == int.MaxValue ? double.PositiveInfinity : lastWord);
        }

        child.Finish(activity, answers);

        if (activity.IsAlive)
        {
            path.Run(activity is SpeechGame ? SecondsToSpeak : 0.05);
            path.Click(child.FindButton("Back")!); // Nothing lies over it yet.
        }

        path.Arrive();
        path.RunUntil(() => Seen.Now() is var seen && seen.Stars > before.Stars && seen.Tickets > before.Tickets, 20, answers == int.MaxValue
            ? "stars and tickets"
            : $"what {answers} right answers won before (an {nameof(ISkill)} that taps by chance needs another number each time: it has to look for the right one)");
        var now = Seen.Now();
        return (child.Answers, (now.Stars - before.Stars, now.Tickets - before.Tickets));
    }

    /// <param name="path">Where there is something to hear.</param>
    /// <param name="until">In seconds from its beginning, or until there are stars.</param>
    private static void Listen(PathVisit path, double until)
    {
        path.Uncover();
        if (path.TryFind("ReadToMe") is { ActiveInTree: true } book)
        {
            path.Click(book);
        }

        path.RunUntil(() => HasStars || Place() >= until, 40, "the last word");

        static double Place() => Scene.FindAll<ECSTimelineController>().FirstOrDefault()?.GetTimeValue() ?? Scene.FindAll<Component>().OfType<IPlayback>().First().Position;
    }

    /// <returns>What the child had before.</returns>
    private static Seen Open(PathVisit path)
    {
        path.RunUntil(static () => Seen.Now() is var seen && seen.Stars >= seen.Activities, 20, "the stars of what was played");
        var before = Seen.Now();
        path.TapBubble();
        path.RunUntil(static () => Scene.FindAll<Activity>().Any(), 20, "the game behind the bubble");
        return before;
    }

    private static void LeaveBy(Moment moment, PathVisit path, Action<PathVisit> leave, Func<PathVisit>? comeBack = null)
    {
        var before = Open(path);
        Reach(moment, path);
        leave(path);
        path = comeBack?.Invoke() ?? path;
        path.Arrive();
        path.RunUntil(static () => Seen.Now() is var seen && seen.Stars >= seen.Activities, 20, "the stars of what was played");
        var now = Seen.Now();
        Assert.True(now.HasAllOf(before), $"{moment}: there was {before}, and then only {now}.");
        if (moment is >= Moment.Stars or <= Moment.Greeting)
        {
            Assert.Equal(moment >= Moment.Stars ? before.Activities + 1 : before.Activities, now.Activities);
        }

        Assert.True(path.Find<LearningPathGame>().IsInputAllowed, $"{moment}: the path doesn't answer.");
    }

    private static void Reach(Moment moment, PathVisit game)
    {
        if (moment == Moment.Loading)
        {
            return;
        }

        game.RunUntil(static () => !GlobalContext.Need<ILoadingScreen>().IsFullLayoutUp(), 30, "the end of the loading screen");
        if (moment == Moment.Greeting)
        {
            return;
        }

        var child = new SkilledChild(game);
        var deeds = moment switch { Moment.FirstDeed or Moment.Reaction => 1, Moment.Later => 3, _ => int.MaxValue };
        for (var deed = 0; deed < deeds && !HasStars; deed++)
        {
            game.RunUntil(() => HasStars || child.DoSomething(), 120, SkilledChild.Deed);
            game.Run(moment == Moment.FirstDeed ? 0 : 0.6);
        }

        if (moment >= Moment.Checkmark)
        {
            game.RunUntil(() => child.FindButton("Done") is { } done && Click(game, done), 20, "the checkmark");
        }

        if (moment == Moment.Tickets)
        {
            game.RunUntil(static () => Scene.FindAll<TicketScreenController>().Any(), 20, "the tickets");
        }
    }

    private static bool Click(PathVisit game, Node node)
    {
        game.Click(node);
        return true;
    }

    private static bool HasStars => Scene.Find("Stars") is StarParade;

    /// <summary>Where something lies over the button, the child first goes on as it is told.</summary>
    private static void PressBack(PathVisit game)
    {
        var child = new SkilledChild(game);
        var activity = game.Find<Activity>();
        game.Key(Key.Escape);
        game.Run(seconds: 0.5);
        game.ClickWhenReady("GoOn");
        var (back, patience) = ((Node?)null, Time.Now + SecondsToPopupsEnd);
        game.RunUntil(
            () => !activity.IsAlive || (back = child.FindButton("Back")) is not null || (Time.Now > patience && child.DoSomething() && !activity.IsAlive),
            120,
            "a way back");
        if (back is not null)
        {
            game.Click(back);
            game.Click(back);
            game.RunUntil(() => !activity.IsAlive, 20, "the way back");
        }
    }
}
