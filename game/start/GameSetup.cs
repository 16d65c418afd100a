using App.Account;
using App.Activities;
using App.AdventureBook.Scripts;
using App.CoreServices;
using App.DesktopSettingsMenu.Scripts;
using App.LearningPath.Scripts;
using App.Puzzles;
using App.SplashScreen;
using App.UI;
using Zerin.Engine;

namespace App.Bootloader;

/// <summary>Names all scenes, templates and sample data of the game. Each subsystem adds its own line.</summary>
public static class GameSetup
{
    public const string FirstScene = SplashScene.Name;

    public static void Register()
    {
        (Application.Id, Application.ProductName) = ("kivo", "Kivo");

        // A restart begins with the first scene, and the splash leads to the second.
        Scene.Register(SplashScene.Name, SplashScene.Build);
        Scene.Register(BootScene.Name, BootScene.Build);
        Assets.Register(DesktopMenuTemplate.Address, new NodeTemplate("DesktopMenu", DesktopMenuTemplate.Build));
        UiScenes.Register();
        AccountScenes.Register();
        ActivityScenes.Register();
        AdventureBookScene.Register();
        ServiceScenes.Register();
        LearningPathScenes.Register();
        PuzzleScenes.Register();
    }

    /// <summary>Begins the game of this thread with a scene, usually the first one.</summary>
    public static void Begin(string scene, StartOptions options)
    {
        StartOptions.Current = options;
        AppStatusChangeHandler.Create();
        Scene.Load(scene);
    }
}
