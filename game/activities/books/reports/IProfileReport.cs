namespace Zerin.BookPlayer.V3.Payloads;

/// <summary>What one child has read for a challenge.</summary>
public interface IProfileReport
{
    Guid ProfileUuid { get; set; }
    int TimeSpent { get; set; }
}
