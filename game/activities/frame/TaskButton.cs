using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities;

/// <summary>Lets a child hear again what it is asked to do in an activity.</summary>
internal static class TaskButton
{
    // There activities leave the column below the back button free, elsewhere the row beside it.
    private const float WideScreen = 1800;

    public static void Show(Action say)
    {
        var button = Screen.Width >= WideScreen ? HearAgainButton.Make(y: HearAgainButton.NextPlace) : HearAgainButton.Make(x: HearAgainButton.NextPlace);
        button.Clicked += say;
        new UiNode("Task", new Canvas { SortingLayer = Layers.Hud, Order = 1 }) { Children = { button } }.SetParent(null);
        button.PopIn();
    }
}
