namespace App.Bootloader;

/// <summary>The data were damaged, and the game goes on with what could be saved.</summary>
/// <param name="KeptFile">Where the damaged ones are now; null when they were gone.</param>
/// <param name="Day">From when the copy is that took their place, if there was one.</param>
public sealed record DataRescue(string? KeptFile, DateOnly? Day);
