using Zerin.Engine;

namespace App.UI.Scripts;

/// <summary>Slides the top bar out of the screen and back.</summary>
public sealed class ShowHideNavBar : Component
{
    public required UiNode Actionbar { get; init; }

    /// <summary>In seconds.</summary>
    public float TransitionDuration { get; init; } = 0.33f;

    public void Show() => Actionbar.MoveLocalYTo(0, TransitionDuration);

    public void Hide() => Actionbar.MoveLocalYTo(Actionbar.BoxSize.Y, TransitionDuration);
}
