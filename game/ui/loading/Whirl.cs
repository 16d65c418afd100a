using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.UI.Loading;

/// <summary>Light that runs into the middle in curved arms.</summary>
internal sealed class Whirl : Drawing
{
    private const int Arms = 7;
    private const int Steps = 24;
    private const float Turns = 0.55f;
    private const float Width = 0.42f;

    private static readonly Colour Deep = Colour.Hex("#2F63D9");
    private static readonly Colour Light = Colour.Hex("#7FE3FA");

    protected override void Draw(Pen pen, Vector2 size)
    {
        var radius = size.X / 2;
        pen.Fill(Outline.Circle(size / 2, radius), Ink.Round(size / 2, radius, Colour.White, Light, Palette.Sky, Deep));
        for (var arm = 0; arm < Arms; arm++)
        {
            var start = arm * 2 * MathF.PI / Arms;
            var there = Enumerable.Range(0, Steps + 1).Select(step => Point(step / (float)Steps, start));
            var back = Enumerable.Range(0, Steps + 1).Select(step => Point(1 - (step / (float)Steps), start + Width));
            pen.Fill(Outline.Line([.. there, .. back], closed: true), Colour.White.WithAlpha(arm % 2 == 0 ? 0.3f : 0.16f));
        }

        Vector2 Point(float share, float start)
        {
            var angle = start + (share * Turns * 2 * MathF.PI);
            return (size / 2) + (radius * share * new Vector2(MathF.Cos(angle), MathF.Sin(angle)));
        }
    }
}
