namespace Zerin.BookPlayer.V3;

/// <summary>A system that is to join the updates, or to leave them.</summary>
public sealed record ECSSystemUpdateEvent(ECSSystemRunner.ECSystems SystemName, int IndexToAdd = 0);
