namespace Kivo.Server;

/// <summary>The family's data were damaged. The game goes on with all that could be read, unless the family chooses another day.</summary>
/// <param name="DamagedFile">Is kept as it was; null when the file was gone.</param>
/// <param name="Saved">What the children have now.</param>
/// <param name="Days">The copies from which the game can go on instead, the newest first.</param>
public sealed record Rescue(string? DamagedFile, IReadOnlyList<ChildThen> Saved, IReadOnlyList<GoodDay> Days);
