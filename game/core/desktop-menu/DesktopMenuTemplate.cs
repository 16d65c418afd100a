using App.UI.Kit;
using Zerin.Engine;

namespace App.DesktopSettingsMenu.Scripts;

/// <summary>The look of the menu that Escape opens.</summary>
public static class DesktopMenuTemplate
{
    public const string Address = "desktop_settings_menu";

    private const float ButtonWidth = 560;

    public static Node Build()
    {
        var goOn = new PillButton("GoOn", ButtonWidth) { Key = "desktop_menu_close", Anchors = Anchors.Centre, At = new(0, -20) };
        var stop = new PillButton("Stop", ButtonWidth) { Key = "desktop_menu_exit", Tone = Tone.Quiet, Anchors = Anchors.Centre, At = new(0, -170) };
        // Also over the loading screen: whoever waits too long wants to leave.
        var popup = new Popup("Menu", new(860, 620), Layers.Error)
        {
            Active = false,
            Panel =
            {
                Fill = Palette.Cream,
                Children =
                {
                    new Text("Title", TypeSize.PanelTitle) { Key = "desktop_menu_title", Anchors = Anchors.Top, At = new(0, -70) },
                    goOn,
                    stop,
                },
            },
        };
        var menu = new DesktopSettingsMenu { Root = popup };
        goOn.Clicked += menu.CloseMenu;
        stop.Clicked += menu.ExitApplication;
        return new Node("DesktopMenu", menu) { Children = { popup } };
    }
}
