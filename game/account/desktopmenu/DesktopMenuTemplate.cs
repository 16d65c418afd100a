using App.UI.Audio;
using App.UI.Kit;
using Zerin.Engine;

namespace App.DesktopSettingsMenu.Scripts;

/// <summary>The look of the menu that Escape opens.</summary>
public static class DesktopMenuTemplate
{
    public const string Address = "desktop_settings_menu";

    private const float ButtonWidth = 660;
    private const string TapGreen = "voice_tap_green";

    public static Node Build()
    {
        var goOn = new PillButton("GoOn", ButtonWidth) { Key = "desktop_menu_close", Anchors = Anchors.Centre, At = new(0, 10) };
        var stop = new PillButton("Stop", ButtonWidth) { Key = "desktop_menu_exit", Tone = Tone.Quiet, Anchors = Anchors.Centre, At = new(0, -140) };
        var held = new ProgressBar("Held", ButtonWidth - 80) { Anchors = Anchors.Centre, At = new(0, -250), Active = false };
        var hold = new HoldToPress { Button = stop.Button, Progress = held };
        // Also over the loading screen: whoever waits too long wants to leave.
        var popup = new Popup("Menu", new(900, 660), Layers.Error)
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
                    held,
                },
            },
        };
        popup.Add(hold);
        popup.Add(new Reminder { Seconds = 5, Say = () => SayHowToGoOn(goOn) });
        var menu = new DesktopSettingsMenu { Root = popup };
        goOn.Clicked += menu.CloseMenu;
        popup.Background.Clicked += menu.CloseMenu; // Whoever can't read taps anywhere.
        hold.Held += menu.ExitApplication;
        return new Node("DesktopMenu", menu) { Children = { popup } };
    }

    /// <summary>A child may have come here by chance.</summary>
    private static void SayHowToGoOn(PillButton goOn)
    {
        if (Assets.Exists(TapGreen))
        {
            Loop.Forget(Narrator.AskFor(goOn, TapGreen, Speakers.Kivo, Application.RunToken));
        }
    }
}
