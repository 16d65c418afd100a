/*
 * Fades a dark sheet in and out over the scene and tells the caller when each fade ends. Build
 * makes the node that Show and Hide work on.
 */
using App.UI.Kit;
using Zerin.Engine;

namespace App.TutorialSequencer.Scripts;

/// <summary>The dark sheet over the scene.</summary>
public sealed class DimController : Component
{
    private const float AnimDuration = 0.75f;
    private const float Darkness = 0.5f;

    /// <summary>
    /// The fill is opaque and Alpha alone does the fading, up to Darkness. The sheet takes no
    /// touches, so it blocks none either; DimSequenceComponent silences the scene through layers.
    /// </summary>
    private readonly Plate _backgroundImage = new() { Radius = 0, Fill = Palette.Dim.WithAlpha(1), TakesPointer = false, Alpha = 0 };

    public static Node Build()
    {
        var dim = new DimController();
        return new UiNode("Dim", new Canvas { SortingLayer = Layers.Overlay }, dim) { Children = { new UiNode("Sheet", dim._backgroundImage) { Anchors = Anchors.Fill } } };
    }

    public void Show(Action? onComplete = null)
    {
        // Hide leaves the sheet inactive, so it has to be woken before it can fade in again.
        _backgroundImage.Node.Active = true;
        _backgroundImage.FadeTo(Darkness, AnimDuration).OnComplete(() => onComplete?.Invoke());
    }

    public void Hide(Action? onComplete = null) => _backgroundImage.FadeTo(0, AnimDuration).OnComplete(() =>
    {
        onComplete?.Invoke();
        _backgroundImage.Node.Active = false;
    });
}
