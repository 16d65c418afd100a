using App.UI.Kit;
using App.UI.Scripts;
using Zerin.Engine;

namespace App.OptionsMenu.Scripts;

/// <summary>A button that opens the options, over an empty sky.</summary>
public static class OptionsSample
{
    public static IEnumerable<Node> Build()
    {
        var gear = new RoundButton("Options") { Picture = "emoji_gear", Sound = "" };
        var button = gear.Add(new SettingsMenuButton { SettingsButton = gear.Add(new PopAndShrinkButtonUI()) });
        yield return new UiNode("Sky", new Canvas(), new Plate { Radius = 0, Fill = Ink.Down(0, Screen.Height, Palette.TintSky, Palette.Cream) }) { Children = { gear } };
        button.OpenOptionsMenu();
    }
}
