namespace Kivo.Server;

/// <summary>The family's data were damaged. The game goes on with what could be saved, unless the family chooses another day.</summary>
/// <param name="DamagedFile">Is kept as it was; null when the file was gone.</param>
/// <param name="Day">The day from whose copy the game goes on, where there was one. What could be read is newer.</param>
/// <param name="Saved">What the children have now.</param>
/// <param name="Days">The copies from which the game can go on instead, the newest first.</param>
public sealed record Rescue(string? DamagedFile, DateOnly? Day, IReadOnlyList<ChildThen> Saved, IReadOnlyList<GoodDay> Days);
