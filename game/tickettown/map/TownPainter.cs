using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.TicketTown.Map;

/// <summary>Draws the ground of the town: sky, hills and streets. It reaches further than any screen.</summary>
internal static class TownPainter
{
    private const float Left = -440;
    private const float Right = 2360;
    private const float Top = -260;
    private const float Bottom = 1340;
    private const float RoadWidth = 76;
    private const float DashStep = 60;
    private const float DashLength = 26;

    private static readonly Colour RoadEdge = Colour.Hex("#D2AE70");
    private static readonly Colour Road = Colour.Hex("#FFF1D0");
    private static readonly Colour[] Petals = [Colour.White, Colour.Hex("#FFB3CF"), Colour.Hex("#FFF3B8")];
    private static readonly Vector2 Middle = new(960, 540);

    /// <summary>From the town's picture, 1920 wide and 1080 high, into the world.</summary>
    public static Vector3 ToWorld(Vector2 place) => new((place.X - Middle.X) / Screen.PixelsPerUnit, (Middle.Y - place.Y) / Screen.PixelsPerUnit, 0);

    public static Sprite Draw() => Sprite.Draw(Right - Left, Bottom - Top, static pen =>
    {
        using var _ = pen.Moved(new(-Left, -Top));
        pen.Fill(Outline.Box(new(Left, Top, Right - Left, 760)), Ink.Down(Top, 330, Colour.Hex("#5FBFF2"), Colour.Hex("#74CDF7"), Colour.Hex("#D9F4FC")));
        pen.Fill(Outline.Circle(new(1010, 150), 210), Ink.Round(new(1010, 150), 210, Colour.White.WithAlpha(0.6f), Colour.Clear));
        pen.Fill(
            Outline.Path("M-460 330C-300 230 -120 250 -20 290C160 200 340 200 520 240C700 280 820 196 1040 196C1240 196 1330 262 1480 244C1640 224 1760 196 1940 250C2100 290 2240 230 2380 250V1360H-460Z"),
            Ink.Down(200, 520, Colour.Hex("#A5E3AE"), Colour.Hex("#8FD98B")));
        pen.Fill(
            Outline.Path("M-460 440C-300 390 -160 430 -20 420C300 330 640 350 960 390C1300 330 1640 340 1940 400C2100 420 2240 380 2380 400V1360H-460Z"),
            Ink.Down(350, 1080, Colour.Hex("#A2DF84"), Colour.Hex("#6FC35F")));
        DrawRoads(pen);
        DrawFlowers(pen);
    });

    public static Sprite DrawTree() => Sprite.Draw(
        120,
        176,
        static pen =>
        {
            pen.Shadow(Outline.Ellipse(new(14, 160, 92, 18)), 0, 4, Palette.Ink.WithAlpha(0.2f));
            pen.Fill(Outline.Box(new(51, 100, 18, 74), 6), Colour.Hex("#9A6862"));
            pen.Fill(Outline.Circle(new(60, 70), 52), Colour.Hex("#4DB564"));
            pen.Fill(Outline.Circle(new(53, 60), 44), Colour.Hex("#74D077"));
        },
        new(0.5f, 0.02f));

    public static Sprite DrawCloud() => Sprite.Draw(270, 150, static pen =>
        pen.Fill(
            Outline.Circle(new(43, 88), 36).Joined(Outline.Circle(new(93, 64), 52)).Joined(Outline.Circle(new(159, 62), 62))
                .Joined(Outline.Circle(new(219, 92), 44)).Joined(Outline.Box(new(7, 90, 256, 46), 23)),
            Colour.White.WithAlpha(0.92f)));

    /// <summary>Before the lower street, where narrow screens see more of the meadow.</summary>
    private static void DrawFlowers(Pen pen)
    {
        for (var i = 0; i < 34; i++)
        {
            var (x, y) = (Left + 60 + (i * 82), 1110 + (i * 67 % 190));
            for (var petal = 0; petal < 5; petal++)
            {
                var (sin, cos) = MathF.SinCos(petal * MathF.Tau / 5);
                pen.Fill(Outline.Circle(new(x + (11 * cos), y + (11 * sin)), 8), Petals[i % Petals.Length]);
            }

            pen.Fill(Outline.Circle(new(x, y), 6), Palette.Sun);
        }
    }

    private static void DrawRoads(Pen pen)
    {
        Vector2[][] roads = [Sample(Upper), [new(960, 610), new(936, 700), new(972, 830), new(960, 990)], Sample(Lower)];
        using (pen.Moved(new(0, 10)))
        {
            Stroke(pen, roads, RoadEdge, RoadWidth + 8);
        }

        Stroke(pen, roads, Road, RoadWidth);
        foreach (var height in (Func<float, float>[])[Upper, Lower])
        {
            for (var x = Left; x < Right; x += DashStep)
            {
                var end = x + DashLength;
                pen.Fill(
                    Outline.Line([new(x, height(x) - 4), new(end, height(end) - 4), new(end, height(end) + 4), new(x, height(x) + 4)], closed: true),
                    RoadEdge.WithAlpha(0.5f));
            }
        }
    }

    private static void Stroke(Pen pen, IEnumerable<Vector2[]> roads, Colour colour, float width)
    {
        foreach (var road in roads)
        {
            pen.Stroke(Outline.Line(road, smooth: true), colour, width);
        }
    }

    private static Vector2[] Sample(Func<float, float> height) =>
        [.. Enumerable.Range(0, 29).Select(step => new Vector2(Left + (step * (Right - Left) / 28), height(Left + (step * (Right - Left) / 28))))];

    private static float Upper(float x) => 606 + (12 * MathF.Sin(x / 260));

    private static float Lower(float x) => 1002 + (11 * MathF.Sin((x / 300) + 2));
}
