namespace App.DesktopSettingsMenu.Scripts;

/// <summary>The small menu of the desktop game, from which it is left.</summary>
public interface IDesktopSettingsMenu
{
    void ShowMenu();

    void CloseMenu();

    void ExitApplication();
}
