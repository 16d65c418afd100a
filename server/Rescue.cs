namespace Kivo.Server;

/// <summary>The family's data were damaged. The game goes on with what could be saved.</summary>
/// <param name="DamagedFile">Is kept as it was; null when the file was gone.</param>
/// <param name="Day">The day from whose copy the game goes on, where there was one. What could be read is newer.</param>
public sealed record Rescue(string? DamagedFile, DateOnly? Day);
