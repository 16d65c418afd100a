namespace Zerin.BookPlayer.V3.Payloads;

/// <summary>How far a class has come in a reading challenge.</summary>
public interface IChallengeReport
{
    IProfileReport[]? ProfileReports { get; set; }
    int Total { get; set; }
    int Completed { get; set; }
    string? StartDate { get; set; }
    string? EndDate { get; set; }
}
