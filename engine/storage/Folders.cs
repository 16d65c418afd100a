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

    /// <summary>What other programs of this user look for.</summary>
    public required Folder UserProfile { get; init; }

    public static Folders Current => Game.Current.Devices.Folders;

    public static Folders InMemory() => new()
    {
        Shipped = new MemoryFolder(),
        Persistent = new MemoryFolder(),
        Cache = new MemoryFolder(),
        UserProfile = new MemoryFolder(),
    };

    /// <param name="userProfile">Null for the user's own.</param>
    public static Folders OnDisk(string shipped, string persistent, string cache, string? userProfile = null) => new()
    {
        Shipped = new DiskFolder(shipped),
        Persistent = new DiskFolder(persistent) { KeepsPlayerData = true },
        Cache = new DiskFolder(cache),
        UserProfile = new DiskFolder(userProfile ?? Environment.GetFolderPath(Environment.SpecialFolder.UserProfile, Environment.SpecialFolderOption.DoNotVerify)),
    };
}
