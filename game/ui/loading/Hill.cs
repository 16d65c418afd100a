using System.Numerics;
using Zerin.Engine;

namespace App.Loading;

/// <summary>A row of soft hills with a light line along their top.</summary>
internal sealed class Hill : Drawing
{
    private const float StepWidth = 20;
    private const float LineWidth = 8;

    public required float Period { get; init; }

    /// <summary>Half the difference of highest and lowest place.</summary>
    public required float Swing { get; init; }
    public required Colour Top { get; init; }
    public required Colour Foot { get; init; }

    public override float Overhang => LineWidth;

    protected override void Draw(IPen pen, Vector2 size)
    {
        var ridge = new List<Vector2>();
        for (var x = 0f; x <= size.X; x += StepWidth)
        {
            ridge.Add(new(x, Swing * (1 - MathF.Sin(x / Period * 2 * MathF.PI)) + LineWidth));
        }

        // The line belongs to the top only.
        ridge.Add(size + new Vector2(LineWidth));
        ridge.Add(new(-LineWidth, size.Y + LineWidth));
        var hill = Outline.Line([.. ridge], closed: true);
        pen.Fill(hill, Ink.Down(0, size.Y, Top, Foot));
        using var _ = pen.Inside(hill);
        pen.Stroke(hill, Colour.Mix(Top, Colour.White, 0.38f), LineWidth);
    }
}
