using System.Numerics;
using Zerin.Engine;

namespace App.Loading;

/// <summary>Two clouds a period.</summary>
internal sealed class Clouds : Drawing
{
    public required float Period { get; init; }

    protected override void Draw(IPen pen, Vector2 size)
    {
        for (var x = 0f; x < size.X; x += Period)
        {
            DrawCloud(pen, new(x + (Period * 0.22f), 130), 1.1f);
            DrawCloud(pen, new(x + (Period * 0.7f), 290), 0.8f);
        }
    }

    private static void DrawCloud(IPen pen, Vector2 place, float scale)
    {
        using var _ = pen.Moved(place, scaleX: scale, scaleY: scale);
        var cloud = Outline.Box(new(-128, -4, 256, 46), 0, 0, 23, 23)
            .Joined(Outline.Circle(new(-92, 6), 36)).Joined(Outline.Circle(new(-42, -18), 52))
            .Joined(Outline.Circle(new(24, -34), 62)).Joined(Outline.Circle(new(84, -4), 44));
        pen.Fill(cloud, Ink.Down(-96, 42, Colour.White, Colour.White.WithAlpha(0.55f)));
    }
}
