/*
 * Makes the invitees settable, which the interface only reads; null until set.
 */
namespace Zerin.BookPlayer.V3.Payloads;

public class InvitationStatus : IInvitationStatus
{
    public Dictionary<string, IInvitee>? Invitees { get; set; }
}
