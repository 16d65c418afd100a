namespace Zerin.Engine;

/// <summary>Where files lie.</summary>
public sealed record Folders
{
    /// <summary>Comes with the game and is only read.</summary>
    public required Folder Shipped { get; init; }

    /// <summary>Keeps the player's data.</summary>
    public required Folder Persistent { get; init; }

    /// <summary>May be emptied at any time.</summary>
    public required Folder Cache { get; init; }
    public required Folder UserProfile { get; init; }

    public static Folders InMemory() => throw new NotImplementedException();

    public static Folders OnDisk(string shipped, string persistent, string cache) => throw new NotImplementedException();
}
