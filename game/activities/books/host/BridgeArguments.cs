namespace BookPlayer.Scripts.Bookplayer;

/// <param name="Payload">The book, as JSON.</param>
public sealed record BridgeArguments(BookPlayerContext Context, int ActivityId, string Payload, string CdnRootUrl);
