using Zerin.Engine;
using Zerin.State;

namespace App.DesktopSettingsMenu.Scripts;

/// <summary>Opens with Escape, wherever the player is. Escape doesn't close it: a child that hammers on the keys stays in the game.</summary>
public sealed class DesktopSettingsMenu : Component, IDesktopSettingsMenu, IOnReleaseBind
{
    /// <summary>Everything that is seen of the menu.</summary>
    public required Node Root { get; init; }

    protected override void OnCreate() => CloseMenu();

    protected override void OnUpdate()
    {
        if (Keyboard.WentDown(Key.Escape))
        {
            ShowMenu();
        }
    }

    public void ShowMenu() => Root.Active = true;

    public void CloseMenu() => Root.Active = false;

    public void ExitApplication()
    {
        CloseMenu();
        Application.Quit();
    }

    public void OnReleaseBind(Context context) => Node.Destroy();
}
