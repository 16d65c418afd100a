namespace Zerin.BookPlayer.V3.Payloads;

/// <summary>Who was invited to a challenge.</summary>
public interface IInvitationStatus
{
    Dictionary<string, IInvitee>? Invitees { get; }
}
