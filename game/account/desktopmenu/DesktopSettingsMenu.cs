using App.UI.Kit;
using Zerin.Engine;
using Zerin.State;

namespace App.DesktopSettingsMenu.Scripts;

/// <summary>Opens with Escape, wherever the player is. Escape doesn't close it: a child that hammers on the keys stays in the game.</summary>
public sealed class DesktopSettingsMenu : Component, IDesktopSettingsMenu, IOnReleaseBind
{
    public required Popup Root { get; init; }

    // After everything that Escape closes first.
    protected override void OnLateUpdate()
    {
        if (Keyboard.WentDown(Key.Escape))
        {
            ShowMenu();
        }
    }

    public void ShowMenu() => Root.Active = true;

    public void CloseMenu() => Loop.Forget(Root.Hide(Token));

    public void ExitApplication()
    {
        CloseMenu();
        Application.Quit();
    }

    public void OnReleaseBind(Context context) => Node.Destroy();
}
