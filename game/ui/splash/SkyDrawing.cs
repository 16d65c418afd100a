using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.UI.Splash;

/// <summary>The ground of the logo's video, which goes on beside it and after it.</summary>
public sealed class SkyDrawing : Drawing
{
    /// <summary>A canvas that it fills.</summary>
    public static UiNode Canvas() => new("Sky", new Canvas { SortingLayer = Layers.Background }, new SkyDrawing());

    protected override void Draw(Pen pen, Vector2 size) =>
        pen.Fill(Outline.Box(new(0, 0, size.X, size.Y)), Ink.Down(0, size.Y, Palette.TintSky, Palette.Cream));
}
