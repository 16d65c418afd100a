namespace App.LearningPath.Scripts;

/// <summary>An activity of the unit and its place in the curriculum. Copies share the node and so its progress.</summary>
public readonly record struct ActivityData
{
    public required PsLesson.ActivityNode Node { get; init; }

    public required string LessonId { get; init; }

    public bool IsLessonStart { get; init; }

    /// <summary>The first activity of the unit's first lesson.</summary>
    public bool IsUnitStart { get; init; }

    /// <summary>The start of the unit numbered 1, although units count from 0: the reports have always said so.</summary>
    public bool IsLevelStart { get; init; }

    /// <summary>Counted from 1.</summary>
    public int ActivityIndexInLesson { get; init; }

    /// <summary>Counted from 1; -1 when the path doesn't list the lesson.</summary>
    public int LessonNumberInLevel { get; init; }

    /// <summary>The number in the lesson's title.</summary>
    public int LessonNumber { get; init; }

    public string LessonName { get; init; }

    public int Level { get; init; }

    /// <summary>Counted from 1.</summary>
    public int Unit { get; init; }
}
