namespace App.Core.Bootloader;

/// <summary>
/// The data were damaged, or the family has played with another file, too. The game goes on with all that was there, unless the
/// parents choose another day.
/// </summary>
/// <param name="IsDamage">False where nothing was wrong with any file.</param>
/// <param name="KeptFile">Where the damaged ones are now; null when they were gone.</param>
/// <param name="Saved">What could be saved.</param>
/// <param name="Days">What the family had at the end of earlier days of play, the newest first; before them the file that was put back, if there is one.</param>
public sealed record DataRescue(bool IsDamage, string? KeptFile, DataDay Saved, IReadOnlyList<DataDay> Days);
