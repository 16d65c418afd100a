using System.Numerics;

namespace Zerin.Engine;

/// <summary>Keeps its node's width at a fixed ratio to the height.</summary>
public sealed class Aspect : Component, IFitted
{
    public float Ratio { get; set => Picture.Set(ref field, value); } = 1;

    /// <summary>Fits into the parent instead of following the own height.</summary>
    public bool FitsParent { get; set => Picture.Set(ref field, value); }

    protected internal override void OnEnable() => Game.Current.Layouts.Add(this);

    protected internal override void OnDisable() => Game.Current.Layouts.Remove(this);

    void IFitted.Fit()
    {
        if (Node is not UiNode box)
        {
            return;
        }

        var height = box.BoxSize.Y;
        if (FitsParent && box.Parent is UiNode parent)
        {
            height = MathF.Min(parent.BoxSize.Y, parent.BoxSize.X / Ratio);
        }

        var change = new Vector2(height * Ratio, height) - box.BoxSize;
        if (change.Length() > 0.001f)
        {
            box.Size += change;
        }
    }
}
