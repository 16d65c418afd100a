using System.Numerics;
using App.UI.Landscape;
using Zerin.Engine;

namespace App.LearningPath.Path.Worlds;

/// <summary>Draws the ground with the way on it, grass and flowers, or sand and stones.</summary>
internal sealed class GroundPainter(WorldTheme theme, Way way)
{
    private const float Bottom = 1080;
    private const float WayWidth = 100;
    private const float EdgeWidth = 112;
    private const float EdgeDepth = 12;
    private const float Step = 20;
    private const float Beyond = 100;
    private const float DetailDistance = 170;

    private static readonly Colour WaterTop = Colour.Hex("#9BE3F5");
    private static readonly Colour WaterFoot = Colour.Hex("#4DB9E6");
    private static readonly Colour Wood = Colour.Hex("#E0A567");
    private static readonly Colour WoodShade = Colour.Hex("#A96B38");

    private Colour Ground => theme.Hills[2];

    /// <summary>Where a child sees flowers.</summary>
    public IEnumerable<Vector2> Flowers => theme.Swims ? [] :
        from detail in Details().Index()
        where GrassPainter.HasFlower(detail.Index)
        select detail.Item + GrassPainter.Heart;

    public Sprite Draw() => HillPainter.Draw(
        Ridge.Ground,
        way.Width,
        Bottom,
        Colour.Mix(Ground, Colour.White, 0.14f),
        theme.Swims ? Colour.Mix(Ground, theme.Path[1], 0.35f) : Colour.Mix(Ground, theme.Front, 0.28f),
        pen =>
        {
            DrawWay(pen);
            DrawDetails(pen);
            if (way.Lake is { } lake)
            {
                DrawLake(pen, lake.Left, lake.Right);
                DrawJetty(pen, lake.Left);
                DrawJetty(pen, lake.Right);
            }
        });

    private void DrawWay(Pen pen)
    {
        var points = new List<Vector2>();
        for (var x = -Beyond; x <= way.Width + Beyond; x += Step)
        {
            points.Add(new(x, way.HeightAt(x)));
        }

        var line = Outline.Line([.. points], smooth: true);
        using (pen.Moved(new(0, EdgeDepth)))
        {
            pen.Stroke(line, theme.Path[1], EdgeWidth);
        }

        pen.Stroke(line, theme.Path[0], WayWidth);
        for (var x = -Beyond; x < way.Width + Beyond; x += 47)
        {
            pen.Fill(Outline.Circle(new(x, way.HeightAt(x) + (MathF.Sin(x) * 22)), 6), theme.Path[1].WithAlpha(0.35f));
        }
    }

    /// <summary>Reaches over the whole ground, so that there is no way around it.</summary>
    private void DrawLake(Pen pen, float left, float right)
    {
        var shape = Outline.Path(FormattableString.Invariant(
            $"M{left + 50} 770C{left + 20} 860 {left - 60} 930 {left - 50} 1100H{right + 60}C{right + 80} 960 {right - 20} 880 {right - 60} 770Z"));
        pen.Stroke(shape, theme.Path[1], 40);
        pen.Stroke(shape, theme.Path[0], 26);
        pen.Fill(shape, Ink.Down(770, Bottom, WaterTop, WaterFoot));
        using var _ = pen.Inside(shape);
        var chance = new Random(1);
        for (var y = 800; y < Bottom; y += 34)
        {
            var x = left + 60 + chance.Next((int)(right - left - 160));
            pen.Stroke(Outline.Path(FormattableString.Invariant($"M{x} {y}q18 -10 36 0t36 0")), Colour.White.WithAlpha(0.45f), 6);
        }
    }

    /// <summary>Planks on which one steps into the boat.</summary>
    private void DrawJetty(Pen pen, float x)
    {
        const float Width = 130;
        var top = way.HeightAt(x) - 34;
        foreach (var post in new[] { x - 50, x + 38 })
        {
            pen.Fill(Outline.Box(new(post, top + 50, 14, 56), 6), WoodShade);
        }

        pen.Fill(Outline.Box(new(x - (Width / 2), top + 10, Width, 68), 12), WoodShade);
        pen.Fill(Outline.Box(new(x - (Width / 2), top, Width, 66), 12), Wood);
        for (var plank = 1; plank < 5; plank++)
        {
            var seam = x - (Width / 2) + (plank * Width / 5);
            pen.Stroke(Outline.Line([new(seam, top + 6), new Vector2(seam, top + 60)]), WoodShade.WithAlpha(0.6f), 4);
        }
    }

    private void DrawDetails(Pen pen)
    {
        foreach (var (i, place) in Details().Index())
        {
            if (theme.Swims)
            {
                DrawSand(pen, place, i);
            }
            else
            {
                GrassPainter.Draw(pen, theme, place, i);
            }
        }
    }

    private IEnumerable<Vector2> Details()
    {
        var chance = new Random(way.Places.Count);
        for (var (x, i) = (60f, 0); x < way.Width; x += DetailDistance, i++)
        {
            var place = new Vector2(x + chance.Next(60), 0);
            var middle = way.HeightAt(place.X);
            var above = middle - 92;
            place.Y = i % 3 == 2 && above > Ridge.Ground.At(place.X) + 30 ? above : MathF.Min(Bottom - 16, middle + 112 + chance.Next(50));
            yield return place;
        }
    }

    private void DrawSand(Pen pen, Vector2 place, int number)
    {
        pen.Fill(Outline.Ellipse(Rect.Around(place, new(52 + (number % 3 * 16), 18))), Colour.Mix(Ground, Colour.Hex("#1E2358"), 0.09f));
        if (number % 3 == 1)
        {
            pen.Fill(Outline.Circle(place + new Vector2(50, 8), 7), Colour.Mix(Ground, Colour.White, 0.6f));
        }
    }
}
