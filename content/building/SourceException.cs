namespace ContentPack.Building;

/// <summary>A mistake in a source, told to the person who wrote it.</summary>
public sealed class SourceException(string file, string entry, string rule)
    : Exception(entry.Length == 0 ? $"{file}: {rule}" : $"{file}, {entry}: {rule}");
