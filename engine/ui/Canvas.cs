using System.Numerics;

namespace Zerin.Engine;

/// <summary>
/// The surface below which <see cref="UiNode"/>s are laid out. It fills the screen, and is sorted among the world's
/// pictures as a whole. Stands on a <see cref="UiNode"/>.
/// </summary>
public sealed class Canvas : Component
{
    public CanvasKind Kind { get; set; } = CanvasKind.Overlay;
    public string SortingLayer { get; set; } = SortingLayers.Default;
    public int Order { get; set; }

    /// <summary>Height in units of its own on which it is laid out.</summary>
    public float ReferenceHeight { get; set; } = Screen.DefaultHeight;

    /// <summary>Only for canvases of kind Camera; null for the main camera.</summary>
    public Camera? Camera { get; set; }
    public Vector2 Size => throw new NotImplementedException();
}
