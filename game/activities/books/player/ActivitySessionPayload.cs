namespace Zerin.BookPlayer.V3;

/// <summary>An earlier reading of a book.</summary>
public sealed record ActivitySessionPayload(bool Success, ActivitySessionPayload.Body? Payload)
{
    public sealed record Body(Session? ActivitySession);

    public sealed record Session(
        Guid ActivitySessionUuid,
        string ProfileUuid = "",
        string ActivityId = "",
        string StartTime = "",
        string EndTime = "",
        int Completed = 0,
        SessionDetails? SessionDetails = null,
        TimerDetails[]? TimerDetails = null);

    /// <param name="PlayerTime">Seconds of the book's clock.</param>
    /// <param name="PlayerMode">The name of a way to read.</param>
    public sealed record SessionDetails(string PlayerTime, string PlayerMode);

    public sealed record TimerDetails(int ActivitySessionTimerId, string StartTime, string EndTime, double TimeSpent);
}
