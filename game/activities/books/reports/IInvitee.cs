/*
 * Shows one invited user read-only; the status is text and may be null.
 */
namespace Zerin.BookPlayer.V3.Payloads;

public interface IInvitee
{
    int UserID { get; }
    string? Status { get; }
}
