/*
 * Describes a challenge; StartDate and Active are texts, so readers must interpret them
 * themselves.
 */
namespace Zerin.BookPlayer.V3.Payloads;

/// <summary>A reading challenge.</summary>
public interface IChallengeInfo
{
    int ChallengeId { get; set; }
    string? Name { get; set; }
    int TimeLimit { get; set; }
    string? StartDate { get; set; }
    string? Active { get; set; }
}
