using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.UI.Loading;

/// <summary>Dots in a ring that chase each other.</summary>
internal sealed class Spinner : Drawing
{
    private const int Dots = 8;
    private const float SecondsARound = 0.9f;

    protected override void Draw(Pen pen, Vector2 size)
    {
        var middle = size / 2;
        for (var i = 0; i < Dots; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 2 * MathF.PI / Dots);
            var share = (i + 1f) / Dots;
            pen.Fill(Outline.Circle(middle + (new Vector2(cos, sin) * size.X * 0.38f), size.X * (0.05f + (0.05f * share))), Palette.Brand.WithAlpha(share));
        }
    }

    // Jumps from dot to dot, as a clock does.
    protected override void OnUpdate() => Node.Angle = -360f / Dots * MathF.Floor((float)(Time.Now / SecondsARound * Dots) % Dots);
}
