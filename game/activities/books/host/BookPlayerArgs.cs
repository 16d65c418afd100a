namespace Zerin.BookPlayer.V3;

/// <summary>Which book is open.</summary>
public sealed record BookPlayerArgs(int Cid, int CollectionId);
