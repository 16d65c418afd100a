/*
 * Shows a button that opens the options, alone or as a page with a way back. Build starts the
 * sample services first, then hands out one node and opens the menu as its last step. BuildPage
 * puts a camera before that node and a canvas with the back button after it. The Arrival on that
 * canvas hides the loading screen once it starts.
 */
using App.BackBttn;
using App.Loading;
using App.OptionsMenu.Scripts;
using App.UI.Kit;
using App.UI.Scripts;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.Account.Options;

/// <summary>A button that opens the options, over an empty sky.</summary>
public static class OptionsSample
{
    public static IEnumerable<Node> Build()
    {
        SampleServices.Start();
        var gear = new RoundButton("Options") { Picture = "emoji_gear", Sound = "" };
        var button = gear.Add(new SettingsMenuButton { SettingsButton = gear.Add(new PopAndShrinkButtonUI()) });
        yield return new UiNode("Sky", new Canvas(), new Plate { Radius = 0, Fill = Ink.Down(0, Screen.Height, Palette.TintSky, Palette.Cream) }) { Children = { gear } };
        // Runs only when the caller asks for a node after the first. BuildPage's spread reads to
        // the end, so there the menu is asked for before the "Leave" node is made.
        button.OpenOptionsMenu();
    }

    /// <summary>The same as a page that one can go back from.</summary>
    public static IEnumerable<Node> BuildPage()
    {
        var (navigator, loadingScreen) = (GlobalContext.Need<Navigator>(), GlobalContext.Need<ILoadingScreen>());
        var back = new RoundButton("Back", Icon.Back) { Anchors = Anchors.TopLeft, At = new(36, -36), Sound = UiSounds.Back };
        return
        [
            new Node("Camera", new Camera()),
            .. Build(),
            new UiNode("Leave", new Canvas { SortingLayer = Layers.Hud }, new Arrival { LoadingScreen = loadingScreen })
            {
                Children = { back.With(new AsyncBackButton { Navigator = navigator, LoadingScreen = loadingScreen, Button = back.Button }) },
            },
        ];
    }

    private sealed class Arrival : Component
    {
        public required ILoadingScreen LoadingScreen { get; init; }

        protected override void OnStart() => Loop.Forget(LoadingScreen.HideFull());
    }
}
