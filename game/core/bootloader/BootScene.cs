using Zerin.Engine;

namespace App.Bootloader;

/// <summary>Nothing of its own is to be seen here: the loading screen covers it.</summary>
public static class BootScene
{
    public const string Name = "Boot";

    public static IEnumerable<Node> Build() => [new Node("Camera", new Camera()), new Node("Bootloader", new Bootloader())];
}
