namespace App.LearningPath.Scripts;

/// <summary>What a lesson says about the way to the next unit.</summary>
public readonly record struct PortalData
{
    /// <summary>Null for a lesson that says nothing of a portal.</summary>
    public required PsLesson.PortalNode? Node { get; init; }

    public required string LessonId { get; init; }
}
