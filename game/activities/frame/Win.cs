namespace App.Activities.Frame;

/// <summary>What a child has won in one game, with all that the service has to know of it.</summary>
public sealed record Win
{
    public Guid Id { get; init; } = Guid.NewGuid();

    public required string Child { get; init; }

    public required int ActivityId { get; init; }

    public required string ActivityType { get; init; }

    public required string LessonId { get; init; }

    public required PsActivityTicketing.LearningEnvironment Environment { get; init; }

    public required PsActivityTicketing.TicketingLevel TicketingLevel { get; init; }

    public required int CostToPlay { get; init; }

    /// <summary>Empty until the service has opened one. It counts only once for the same session.</summary>
    public required string Session { get; init; }

    public required int Stars { get; init; }

    public required float Score { get; init; }
}
