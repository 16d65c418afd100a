using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.UI.Loading;

/// <summary>A hamster's wheel, which turns.</summary>
internal sealed class Wheel : Drawing
{
    private const float DegreesASecond = 140;
    private const float Rim = 36;
    private const int Rungs = 16;

    protected override void Draw(Pen pen, Vector2 size)
    {
        var middle = size / 2;
        var radius = (size.X - Rim) / 2;
        pen.Stroke(Outline.Circle(middle, radius), Palette.Sun, Rim);
        pen.Stroke(Outline.Circle(middle, radius - (Rim / 2)), Palette.SunLip, 6);
        for (var i = 0; i < Rungs; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2 * MathF.PI / Rungs);
            pen.Fill(Outline.Circle(middle + (new Vector2(cos, sin) * radius), 8), Palette.Paper);
        }
    }

    protected override void OnUpdate() => Node.Angle = (Node.Angle - (DegreesASecond * Time.DeltaTime)) % 360;
}
