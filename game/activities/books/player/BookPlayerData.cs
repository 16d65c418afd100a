using Zerin.ECS.V1;

namespace Zerin.BookPlayer.V3;

/// <summary>A book as the player gets it.</summary>
/// <param name="CdnRootUrl">The places of its pictures and sounds count from here.</param>
/// <param name="SessionData">An earlier reading to go on with.</param>
public sealed record BookPlayerData(int ActivityId, string CdnRootUrl, Entity[]? Entities, ActivitySessionPayload.Session? SessionData = null);
