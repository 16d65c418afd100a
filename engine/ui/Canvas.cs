using System.Numerics;

namespace Zerin.Engine;

/// <summary>
/// The surface below which <see cref="UiNode"/>s are laid out. It fills the screen, and is sorted among the world's
/// pictures as a whole. Stands on a <see cref="UiNode"/>. Below another canvas it keeps its own box and only has an
/// order of its own.
/// </summary>
public sealed class Canvas : Component
{
    public string SortingLayer { get; set => Picture.Set(ref field, value); } = SortingLayers.Default;

    public int Order { get; set => Picture.Set(ref field, value); }

    /// <summary>Height in units of its own on which it is laid out.</summary>
    public float ReferenceHeight { get; set => Picture.Set(ref field, value); } = Screen.DefaultHeight;

    internal UiNode Box => Node as UiNode ??
        throw new InvalidOperationException($"The canvas on '{Node}' needs a UiNode to stand on.");

    /// <summary>The canvas that fills the screen: this one, or the outermost above it.</summary>
    internal Canvas Root => Node.Parent?.GetAbove<Canvas>()?.Root ?? this;

    private bool IsRoot => Root == this;

    protected internal override void OnCreate() => FillScreen();

    protected internal override void OnEnable() => Game.Current.Layouts.Canvases.Add(this);

    protected internal override void OnDisable() => Game.Current.Layouts.Canvases.Remove(this);

    internal void FillScreen()
    {
        if (!IsRoot)
        {
            return;
        }

        var scale = Screen.Height / ReferenceHeight;
        Box.Give(Screen.Size / scale, Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(Screen.Size * Box.Pivot));
    }
}
