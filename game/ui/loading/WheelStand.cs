using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.UI.Loading;

/// <summary>Two legs that hold a wheel by its middle.</summary>
internal sealed class WheelStand : Drawing
{
    private const float LegWidth = 34;
    private const float HubRadius = 34;

    public override float Overhang => LegWidth;

    protected override void Draw(Pen pen, Vector2 size)
    {
        var hub = new Vector2(size.X / 2, HubRadius);
        pen.Stroke(Outline.Line([new(0, size.Y), hub, size]), Palette.Brand, LegWidth);
        pen.Fill(Outline.Circle(hub, HubRadius), Palette.BrandLip);
    }
}
