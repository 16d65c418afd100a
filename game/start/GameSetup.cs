using App.Bootloader;
using App.Core.Bootloader;
using App.Core.Startup;
using App.SplashScreen;
using Zerin.Engine;

namespace App.Start;

/// <summary>Names all scenes, templates and sample data of the game. Each folder brings its own, see <see cref="IScenes"/>.</summary>
public static class GameSetup
{
    public const string FirstScene = SplashScene.Name;

    public static void Register()
    {
        (Application.Id, Application.ProductName) = ("kivo", "Kivo");

        // A restart begins with the first scene, and the splash leads to the second.
        Scene.Register(SplashScene.Name, SplashScene.Build);
        Scene.Register(BootScene.Name, BootScene.Build);
        UiScenes.Register();
        ServiceScenes.Register();
        ScenesAttribute.RegisterAll();
    }

    /// <summary>Begins the game of this thread with a scene, usually the first one.</summary>
    public static void Begin(string scene, StartOptions options)
    {
        StartOptions.Current = options;
        AppStatusChangeHandler.Create();
        Scene.Load(scene);
    }
}
