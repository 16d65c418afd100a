/*
 * Makes an invited user's values settable, where the interface only reads them.
 */
namespace Zerin.BookPlayer.V3.Payloads;

public class Invitee : IInvitee
{
    public int UserID { get; set; }
    public string? Status { get; set; }
}
