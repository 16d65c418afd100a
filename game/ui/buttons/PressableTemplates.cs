using App.BackBttn;
using App.Loading;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.UI.Buttons;

/// <summary>The buttons that activities lay over their scenes, by their addresses.</summary>
public static class PressableTemplates
{
    /// <summary>Leaves at once.</summary>
    public const string Back = "back_button";

    /// <summary>Covers the screen with the loading screen first.</summary>
    public const string WaitingBack = "waiting_back_button";
    public const string Skip = "skip_button";

    private const float EdgeGap = 36;

    public static void Register()
    {
        Assets.Register(Back, new NodeTemplate("BackButton", static () => MakeBack(static button => new BackButton { Navigator = GlobalContext.Need<Navigator>(), Button = button })));
        Assets.Register(WaitingBack, new NodeTemplate("WaitingBackButton", static () => MakeBack(static button => new AsyncBackButton
        {
            Navigator = GlobalContext.Need<Navigator>(),
            LoadingScreen = GlobalContext.Need<ILoadingScreen>(),
            Button = button,
        })));
        Assets.Register(Skip, new NodeTemplate("SkipButton", MakeSkip));
    }

    private static UiNode MakeBack(Func<Button, Component> behave)
    {
        var back = new RoundButton("Back", Icon.Back) { Anchors = Anchors.TopLeft, At = new(EdgeGap, -EdgeGap), Sound = UiSounds.Back };
        return new UiNode("Back", new Canvas { SortingLayer = Layers.Hud, Order = 1 }, behave(back.Button)) { Children = { back } };
    }

    private static UiNode MakeSkip()
    {
        var toCorner = (Screen.Size / 2) - new System.Numerics.Vector2(EdgeGap + (RoundButton.ArrowSize / 2));
        var skip = new RoundButton("Skip", Icon.Next, RoundButton.ArrowSize) { Tone = Tone.Sky, At = toCorner with { Y = -toCorner.Y } };
        var canvas = new UiNode("Skip", new Canvas { SortingLayer = Layers.Hud, Order = 1 }) { Children = { skip } };
        canvas.Add(new SkipButton.SkipButton { Button = skip.Button, Canvas = canvas });
        return canvas;
    }
}
