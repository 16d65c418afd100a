using System.Numerics;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>A box with round corners, or a piece of a pie, at which pictures are cut off.</summary>
/// <param name="Box">In pixels whose y goes down.</param>
/// <param name="Place">Turns them into those of the surface.</param>
/// <param name="Degrees">Of the pie, from the top with the clock.</param>
internal readonly record struct ClipShape(SKRect Box, float Radius, Matrix3x2 Place, float Degrees = ClipShape.FullCircle)
{
    public const float FullCircle = 360;

    // Rounding errors of a place on whole pixels.
    private const float Blur = 0.01f;
    private const float Farthest = 1 << 20;

    public Rect Around => new Rect(Box.Left, Box.Top, Box.Width, Box.Height).Through(Place);

    /// <summary>The whole pixels that are nearest to it.</summary>
    public SKRectI Pixels => Around is var area
        ? new(ToPixel(area.Left), ToPixel(area.Bottom), ToPixel(area.Right), ToPixel(area.Top))
        : default;

    /// <summary>It ends on whole pixels everywhere, so that nothing is soft about it.</summary>
    public bool IsPlain => Radius <= 0 && Degrees >= FullCircle && Place is { M12: 0, M21: 0 } && Around is var area &&
        IsWhole(area.Left) && IsWhole(area.Right) && IsWhole(area.Bottom) && IsWhole(area.Top);

    /// <summary>Its outline on the surface. It is the caller's to dispose.</summary>
    public SKPath Draw()
    {
        using var path = new SKPathBuilder();
        if (Degrees < FullCircle)
        {
            // Long enough to reach the corners from the middle.
            var radius = Box.Width + Box.Height;
            path.MoveTo(Box.MidX, Box.MidY);
            path.ArcTo(new(Box.MidX - radius, Box.MidY - radius, Box.MidX + radius, Box.MidY + radius), -90, Degrees, forceMoveTo: false);
            path.Close();
        }
        else
        {
            using var box = new SKRoundRect(Box, Radius);
            path.AddRoundRect(box);
        }

        var shape = path.Detach();
        shape.Transform(Painter.ToSkia(Place));
        return shape;
    }

    // Beyond any surface all places are alike.
    private static int ToPixel(float place) => (int)MathF.Round(Math.Clamp(place, -Farthest, Farthest));

    private static bool IsWhole(float place) => MathF.Abs(place - MathF.Round(place)) < Blur;
}
