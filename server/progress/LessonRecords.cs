using Kivo.Server.Learning;

namespace Kivo.Server.Progress;

/// <summary>Lessons with a child's progress in them, as the map and the adventure book read them.</summary>
internal static class LessonRecords
{
    private const int AfterTheLastNode = -1;

    public static PsLesson.ProfileLesson Of(Lesson lesson, Journey journey, string locale)
    {
        var nodes = new PsLesson.LessonNodes
        {
            Activity = { lesson.Activities.Select(activity => NodeOf(lesson, activity, journey)) },
            Portal = new PsLesson.PortalNode
            {
                Id = LessonNodes.PortalIdOf(lesson),
                Idx = AfterTheLastNode,
                DoesExist = lesson.HasPortal,
                IsVisible = lesson.HasPortal && journey.IsBehind(lesson),
            },
        };
        if (lesson.Chest is { } chest)
        {
            nodes.Prize.Add(new PsLesson.PrizeNode
            {
                Id = lesson.ChestId,
                Idx = AfterTheLastNode,
                DoesCompleteLesson = true,
                IsEarned = journey.IsChestEarned(lesson),
                Contents = new PsLesson.PrizeContents { Tickets = chest.Tickets, VocabWords = lesson.Words.Count > 0 },
            });
        }

        return new PsLesson.ProfileLesson
        {
            Id = lesson.Id,
            Title = lesson.Title,
            DisplayName = lesson.Name,
            DisplayNameLocalized = lesson.Name,
            Locale = locale,
            PathId = lesson.Level.Id,
            Sequence = lesson.Number,
            Unit = lesson.Unit,
            Level = lesson.Level.Number,
            Nodes = nodes,
            LandingNodeIdx = lesson == journey.Lesson ? journey.Landing : 0,
            IsLessonComplete = !journey.IsOpen(lesson),
            VocabWords = { lesson.Words },
        };
    }

    /// <summary>A lesson that left the pack: empty, but with the parts that the map reads.</summary>
    public static PsLesson.ProfileLesson Unknown(string id) =>
        new() { Id = id, Nodes = new PsLesson.LessonNodes { Portal = new PsLesson.PortalNode() } };

    /// <summary>The book has a picture for each unit of all levels, from 1 on: its picture 0 belongs to the new activities.</summary>
    public static PsLesson.ProfileLessonSlim PageOf(Lesson lesson, Journey journey) => new()
    {
        Id = lesson.Id,
        DisplayName = lesson.Name,
        Sequence = lesson.Number,
        Unit = lesson.UnitNumber,
        Level = lesson.Level.Number,
        Activities = { lesson.Activities.Select(activity => NodeOf(lesson, activity, journey)) },
    };

    public static PsLesson.ActivityNode NodeOf(Lesson lesson, Activity activity, Journey journey) => new()
    {
        Id = LessonNodes.IdOf(lesson, activity),
        ActivityId = activity.Id,
        ActivityType = activity.Type,
        ActivitySubtype = activity.Subtype,
        RequiresMicrophoneAccess = activity.NeedsMicrophone,
        Version = activity.Version,
        IsCompleted = journey.IsDone(lesson, activity),
        StarsEarned = journey.StarsOf(lesson, activity),
    };
}
