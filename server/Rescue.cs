namespace Kivo.Server;

/// <summary>
/// The family's data were damaged, or gone; or it has played with another file, too. The game goes on with all that any of its
/// files knows, unless the family chooses another day.
/// </summary>
/// <param name="IsDamage">False where nothing was wrong with any file.</param>
/// <param name="DamagedFile">Is kept as it was; null when the file was gone.</param>
/// <param name="Saved">What the children have now.</param>
/// <param name="Days">
/// The copies from which the game can go on instead, the newest first. Before them stands what somebody has put in the place of the data.
/// </param>
public sealed record Rescue(bool IsDamage, string? DamagedFile, IReadOnlyList<ChildThen> Saved, IReadOnlyList<GoodDay> Days);
