using App.LearningPath.Path.Model;
using App.LearningPath.Scripts;
using Zerin.Engine;

namespace Kivo.Tests.LearningPath;

/// <summary>
/// Units are written as their lessons: a letter an activity, x when the server sent it as complete. Places are written
/// as lesson.activity, both from 0.
/// </summary>
public sealed class LearningPathModelTests : IDisposable
{
    private readonly GameDriver _game = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("oo ooo oo", 0, 0, "0.0", "0.0", "")]
    [InlineData("xx oooo oo", 1, 2, "1.2", "1.2", "")]
    [InlineData("xx xoox oo", 1, 1, "1.1", "1.1", "0")] // Its first activity is done: the chest before it was opened.
    [InlineData("oo oo oo", 2, 0, "2.0", "2.0", "0")] // Two lessons on, there is no chest left behind.
    [InlineData("xx xx oo", 1, 1, "1.1", "2.0", "0")]
    [InlineData("xx oo oo", 0, 2, "1.0", "1.0", "")] // Landed behind the last activity: the chest still waits.
    [InlineData("xx xx xx", 2, 2, "2.1", "2.1", "0 1")]
    public void The_character_stands_where_the_child_left_off(
        string unit, int lesson, int landing, string start, string current, string openedChests)
    {
        var model = Unit(unit, lesson, landing);
        Assert.Equal((start, current), (model.StartingActivity?.Node.Id, model.CurrentActivity?.Node.Id));
        Assert.Equal(openedChests, string.Join(' ', model.Prizes.Values.SelectMany(static prizes => prizes).Where(static prize => prize.Node.IsEarned).Select(static prize => prize.Node.Id)));
    }

    [Theory]
    [InlineData("0.0", true, "0.1", "0.1")]
    [InlineData("0.1", true, "1.0", "1.0")] // On to the next lesson; what lies behind the character counts as done.
    [InlineData("1.1", true, "1.1", "1.1")] // The last one: the chests still wait.
    [InlineData("0.1", false, "0.1", "0.1")] // Left early.
    public void After_an_activity_the_character_goes_on(string played, bool isComplete, string start, string current)
    {
        var model = Unit("oo oo", 0, 0);
        var activity = model.Activities.Values.SelectMany(static activities => activities).Single(data => data.Node.Id == played);
        if (isComplete)
        {
            model.MarkActivityComplete(activity);
        }
        else
        {
            model.MarkActivityAttempted(activity);
        }

        Assert.Equal((start, current), (model.StartingActivity?.Node.Id, model.CurrentActivity?.Node.Id));
    }

    [Theory]
    [InlineData("Lesson 12: Colours and shapes", 12)]
    [InlineData("Lesson: Colours", 0)]
    [InlineData("Colours", 0)]
    public void A_lesson_has_the_number_of_its_title(string title, int number) =>
        Assert.Equal(number, LessonReader.ParseLessonNumberFromLesson(new() { Title = title }));

    [Fact]
    public void The_next_lesson_is_the_paths_next_and_not_the_servers()
    {
        var model = Unit("o o o", 0, 0, reversed: true);
        model.MarkActivityComplete(model.Activities["0"][0]);
        Assert.Equal("1", model.CurrentLesson.Id);
    }

    private static LearningPathModel Unit(string unit, int lesson, int landing, bool reversed = false)
    {
        var lessons = unit.Split(' ').Select(static (activities, i) => new PsLesson.ProfileLesson
        {
            Id = $"{i}",
            Title = $"Lesson {i + 1}: Words",
            Sequence = i + 1,
            Nodes = new PsLesson.LessonNodes
            {
                Activity = { activities.Select((done, k) => new PsLesson.ActivityNode { Id = $"{i}.{k}", IsCompleted = done == 'x' }) },
                Prize = { new PsLesson.PrizeNode { Id = $"{i}", Idx = -1 } },
                Portal = new PsLesson.PortalNode { Idx = -1, DoesExist = i == 2 },
            },
        }).ToArray();
        lessons[lesson].LandingNodeIdx = landing;
        var progress = new PsLesson.GetProgressResponse();
        foreach (var sent in reversed ? lessons.Reverse() : lessons)
        {
            progress.Lessons.Add(sent.Id, sent);
        }

        var path = new LpPath.GetResponse { Units = { [0] = new() { LessonIds = { lessons.Select(static known => known.Id) } } } };
        return new(new() { LessonId = $"{lesson}" }, path, progress, new() { Label = "japan_1" }, [2, 0, 1], new());
    }
}
