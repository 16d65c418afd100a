using App.UI.Splash;
using Zerin.Engine;

namespace App.Bootloader;

/// <summary>Goes on with the sky of the logo until the loading screen covers it.</summary>
public static class BootScene
{
    public const string Name = "Boot";

    public static IEnumerable<Node> Build() =>
        [new Node("Camera", new Camera()), SkyDrawing.Canvas(), new Node("Bootloader", new Bootloader())];
}
