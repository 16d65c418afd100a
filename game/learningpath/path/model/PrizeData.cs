namespace App.LearningPath.Scripts;

/// <summary>A chest of the unit. Copies share the node, which knows whether it was earned.</summary>
public readonly record struct PrizeData
{
    public required PsLesson.PrizeNode Node { get; init; }

    public required string LessonId { get; init; }

    public required IReadOnlyList<string> VocabWords { get; init; }
}
