namespace App.Core.Bootloader;

/// <summary>The data were damaged, and the game goes on with what could be saved, unless the parents choose another day.</summary>
/// <param name="KeptFile">Where the damaged ones are now; null when they were gone.</param>
/// <param name="Saved">What could be saved.</param>
/// <param name="Days">What the family had at the end of earlier days of play, the newest first.</param>
public sealed record DataRescue(string? KeptFile, DataDay Saved, IReadOnlyList<DataDay> Days);
