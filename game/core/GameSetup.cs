using App.SplashScreen;
using Zerin.Engine;

namespace App.Bootloader;

/// <summary>Names all scenes, templates and sample data of the game. Each subsystem adds its own line.</summary>
public static class GameSetup
{
    /// <summary>Begins the game of this thread, usually with the first scene.</summary>
    public static void Begin(StartOptions options, string firstScene = SplashScene.Name)
    {
        StartOptions.Current = options;
        Register();
        Scene.Load(firstScene);
    }

    public static void Register()
    {
        // A restart begins with the first scene, and the splash leads to the second.
        Scene.Register(SplashScene.Name, SplashScene.Build);
        Scene.Register(BootScene.Name, BootScene.Build);
    }
}
