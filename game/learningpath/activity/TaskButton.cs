using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities;

/// <summary>Lets a child hear again what it is asked to do. It looks the same in every activity.</summary>
internal static class TaskButton
{
    private const float EdgeGap = 36;
    private const float Gap = 24;

    // There activities leave the column below the back button free, elsewhere the row beside it.
    private const float WideScreen = 1800;

    public static void Show(Action say)
    {
        const float Next = EdgeGap + RoundButton.TopBarSize + Gap;
        var button = new RoundButton("Task", Icon.None)
        {
            Picture = "emoji_speaker-high-volume",
            Anchors = Anchors.TopLeft,
            At = Screen.Width >= WideScreen ? new(EdgeGap, -Next) : new(Next, -EdgeGap),
            Sound = "",
        };
        button.Clicked += say;
        new UiNode("Task", new Canvas { SortingLayer = Layers.Hud, Order = 1 }) { Children = { button } }.SetParent(null);
        button.PopIn();
    }
}
