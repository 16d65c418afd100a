/*
 * Holds a challenge's values unchecked; its texts, StartDate and Active among them, are null until
 * set.
 */
namespace Zerin.BookPlayer.V3.Payloads;

public class ChallengeInfo : IChallengeInfo
{
    public int ChallengeId { get; set; }
    public string? Name { get; set; }
    public int TimeLimit { get; set; }
    public string? StartDate { get; set; }
    public string? Active { get; set; }
}
