/*
 * Holds one profile's time; an unset ProfileUuid is the empty Guid, not null.
 */
namespace Zerin.BookPlayer.V3.Payloads;

public class ProfileReport : IProfileReport
{
    public Guid ProfileUuid { get; set; }
    public int TimeSpent { get; set; }
}
