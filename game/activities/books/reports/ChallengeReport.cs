/*
 * Holds a challenge's totals and the children's reports, which are null until set; both dates are
 * plain text.
 */
namespace Zerin.BookPlayer.V3.Payloads;

public class ChallengeReport : IChallengeReport
{
    public IProfileReport[]? ProfileReports { get; set; }
    public int Total { get; set; }
    public int Completed { get; set; }
    public string? StartDate { get; set; }
    public string? EndDate { get; set; }
}
