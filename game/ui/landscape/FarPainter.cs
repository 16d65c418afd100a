using System.Numerics;
using Zerin.Engine;

namespace App.UI.Landscape;

/// <summary>Draws the horizon, pale and large, again and again along the strip.</summary>
internal static class FarPainter
{
    public const float Bottom = 760;

    private const float Stretch = 1900;

    // A mountain by itself is the only one, also on the widest screen.
    private const float StretchOfCone = 3600;

    private static readonly Ridge Foothills = new(600, 26, 190, 1, 10, 70);
    private static readonly Ridge LowHills = new(560, 40, 230, 1, 16, 90);
    private static readonly Ridge Sea = new(640, 0, 300, 0, 0, 90);

    public static void Draw(Pen pen, WorldTheme theme, float width)
    {
        if (theme.Far is FarShape.Hills or FarShape.Cone or FarShape.Peaks or FarShape.Town)
        {
            var ridge = theme.Far == FarShape.Hills ? LowHills : Foothills;
            HillPainter.Fill(pen, ridge, width, Bottom, Ink.Down(ridge.Highest, Bottom, Faded(theme, 0.5f), theme.Haze));
        }

        if (theme.Far == FarShape.Island)
        {
            HillPainter.Fill(pen, Sea, width, Bottom, Ink.Down(Sea.Middle, Bottom, Faded(theme, 0.35f), Faded(theme, 0.75f)));
        }

        for (var x = 0f; x < width; x += theme.Far == FarShape.Cone ? StretchOfCone : Stretch)
        {
            using var _ = pen.Moved(new(x, 0));
            DrawStretch(pen, theme);
        }
    }

    private static void DrawStretch(Pen pen, WorldTheme theme)
    {
        switch (theme.Far)
        {
            case FarShape.Cone:
                Cone(pen, theme);
                break;
            case FarShape.Peaks:
                Peak(pen, theme, 420, 400, 620, 0.35f);
                Peak(pen, theme, 1560, 380, 700, 0.3f);
                Peak(pen, theme, 980, 300, 820, 0.08f);
                break;
            case FarShape.Mesas:
                Mesa(pen, theme, 300, 400, 420, 0.5f);
                Mesa(pen, theme, 1640, 370, 520, 0.4f);
                Mesa(pen, theme, 1000, 470, 560, 0.15f);
                break;
            case FarShape.Pyramids:
                Pyramid(pen, theme, 1620, 400, 560, 0.35f);
                Pyramid(pen, theme, 1250, 330, 760, 0.1f);
                Pyramid(pen, theme, 420, 470, 420, 0.45f);
                break;
            case FarShape.Reef:
                Rock(pen, theme, "M-40 760V420C-30 340 60 320 110 360C150 330 220 350 236 420C300 420 330 480 330 540V760Z", 330, 0.5f);
                Rock(pen, theme, "M1560 760V520C1560 440 1620 420 1660 440C1660 350 1740 320 1800 350C1850 310 1960 330 1980 400V760Z", 320, 0.5f);
                Rock(pen, theme, "M560 760V610C540 540 600 480 664 492C700 440 800 440 836 486C900 470 960 530 944 600V760H852V640C852 590 810 566 756 566C700 566 654 590 654 640V760Z", 440, 0.35f);
                break;
            case FarShape.Town:
                Town(pen, theme);
                break;
            case FarShape.Island:
                Rock(pen, theme, "M980 652C1040 560 1130 540 1180 480C1230 420 1290 440 1330 500C1380 560 1470 580 1540 652Z", 440, 0.25f);
                Rock(pen, theme, "M180 652C230 600 290 590 330 560C380 590 430 610 470 652Z", 560, 0.5f);
                break;
            case FarShape.Hills:
            default:
                break;
        }
    }

    private static void Cone(Pen pen, WorldTheme theme)
    {
        pen.Fill(
            Outline.Path("M880 690C1060 640 1180 500 1276 352Q1300 318 1340 318H1400Q1440 318 1464 352C1560 500 1680 640 1880 690Z"),
            Ink.Down(320, 690, theme.FarColour, Faded(theme, 0.7f)));
        pen.Fill(
            Outline.Path("M1200 456C1228 424 1252 390 1276 352Q1300 318 1340 318H1400Q1440 318 1464 352C1488 390 1512 424 1540 456Q1516 486 1488 458Q1462 430 1436 470Q1404 516 1372 470Q1346 432 1318 466Q1290 500 1262 462Q1232 436 1200 456Z"),
            Colour.White.WithAlpha(0.95f));
        pen.Fill(
            Outline.Path("M1400 318Q1440 318 1464 352C1488 390 1512 424 1540 456Q1516 486 1488 458Q1462 430 1436 470Q1430 480 1422 486C1440 420 1428 360 1400 318Z"),
            theme.FarColour.WithAlpha(0.22f));
    }

    private static void Peak(Pen pen, WorldTheme theme, float x, float top, float width, float haze)
    {
        var (half, snow) = (width / 2, (Bottom - top) * 0.26f);
        var colour = Faded(theme, haze);
        pen.Fill(Triangle(x - half, x, x + half, top), Ink.Down(top, Bottom, colour, Faded(theme, 0.8f)));
        pen.Fill(Triangle(x + (width * 0.1f), x, x + half, top), Colour.Mix(colour, theme.FarColour, 0.5f).WithAlpha(0.35f));
        var reach = half * snow / (Bottom - top);
        using var _ = pen.Inside(Triangle(x - half, x, x + half, top));
        pen.Fill(
            Outline.Line(
            [
                new(x - (reach * 1.3f), top - 20), new(x + (reach * 1.3f), top - 20), new(x + (reach * 1.1f), top + snow),
                new(x + (reach * 0.5f), top + (snow * 0.8f)), new(x + (reach * 0.1f), top + (snow * 1.2f)),
                new(x - (reach * 0.4f), top + (snow * 0.8f)), new(x - (reach * 1.1f), top + (snow * 1.1f)),
            ], closed: true),
            Colour.White.WithAlpha(0.9f - (haze * 0.5f)));
    }

    private static void Mesa(Pen pen, WorldTheme theme, float x, float y, float width, float haze)
    {
        var (left, right, colour) = (x - (width / 2), x + (width / 2), Faded(theme, haze));
        var rock = Outline.Path(FormattableString.Invariant(
            $"M{left - 60} 760L{left - 10} {y + 130}H{left + 14}L{left + 40} {y + 18}Q{left + 44} {y} {left + 64} {y}H{right - 64}Q{right - 44} {y} {right - 40} {y + 18}L{right - 14} {y + 130}H{right + 10}L{right + 60} 760Z"));
        pen.Fill(rock, colour);
        using var _ = pen.Inside(rock);
        for (var band = 0; band < 3; band++)
        {
            pen.Fill(Outline.Box(new(left - 60, y + 46 + (band * 74), width + 120, 22)), Colour.Mix(colour, Colour.White, 0.22f));
        }
    }

    private static void Pyramid(Pen pen, WorldTheme theme, float x, float top, float width, float haze)
    {
        var colour = Faded(theme, haze);
        pen.Fill(Triangle(x - (width / 2), x, x + (width / 2), top), colour);
        pen.Fill(Triangle(x + (width * 0.16f), x, x + (width / 2), top), Colour.Mix(colour, Colour.Hex("#B07A3C"), 0.28f));
    }

    private static void Town(Pen pen, WorldTheme theme)
    {
        (float X, float Top, float Width)[] houses =
        [
            (60, 520, 120), (200, 450, 100), (320, 540, 150), (500, 480, 90), (610, 560, 130), (820, 500, 110), (950, 400, 90),
            (1060, 530, 140), (1240, 460, 110), (1370, 550, 120), (1540, 490, 100), (1660, 420, 90), (1770, 540, 120),
        ];
        foreach (var (x, top, width) in houses)
        {
            var colour = Faded(theme, 0.2f + (x % 3 * 0.12f));
            pen.Fill(Outline.Box(new(x, top, width, Bottom - top), 14, 14, 0, 0), Ink.Down(top, Bottom, colour, Faded(theme, 0.85f)));
            for (var window = 0; window < 6; window++)
            {
                var place = new Rect(x + 18 + (window % 2 * (width - 56)), top + 26 + (window / 2 * 46), 20, 24);
                pen.Fill(Outline.Box(place, 5), Colour.White.WithAlpha(0.4f));
            }
        }
    }

    private static void Rock(Pen pen, WorldTheme theme, string shape, float top, float haze) =>
        pen.Fill(Outline.Path(shape), Ink.Down(top, 720, Faded(theme, haze), Faded(theme, haze * 0.3f)));

    private static Outline Triangle(float left, float middle, float right, float top) =>
        Outline.Line([new(left, Bottom), new(middle, top), new Vector2(right, Bottom)], closed: true);

    private static Colour Faded(WorldTheme theme, float haze) => Colour.Mix(theme.FarColour, theme.Haze, haze);
}
