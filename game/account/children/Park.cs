using System.Numerics;
using App.UI.Kit;
using App.UI.Landscape;
using Zerin.Engine;

namespace App.Account.Children;

/// <summary>The meadow on which the family meets. Everything of it is one picture, but for the clouds.</summary>
internal static class Park
{
    private const float Height = 1080;
    private const float FarHaze = 0.32f;
    private const float NearHaze = 0.06f;
    private const float EdgeTree = 60;

    private static readonly WorldTheme Theme = WorldTheme.Meadow;
    private static readonly Vector2[] Tufts = [new(176, 1046), new(400, 960), new(660, 1040), new(1010, 1030), new(1290, 985), new(1560, 1000)];

    /// <summary>Fills a canvas of its own, behind everything else.</summary>
    public static UiNode Build()
    {
        var width = Screen.Width;
        var ground = Sprite.Draw(width, Height, pen => Draw(pen, width));
        return new("Park", new Canvas { SortingLayer = Layers.Background }, new Image { Sprite = ground, KeepsAspect = false, TakesPointer = false })
        {
            Children =
            {
                new PictureBox("Cloud", "art_cloud") { Size = new(240, 130) }.PlacedAt(Anchors.TopLeft, new(190, -300)),
                new PictureBox("Cloud", "art_cloud") { Size = new(268, 145) }.PlacedAt(Anchors.TopRight, new(-190, -284)),
            },
        };
    }

    private static void Draw(Pen pen, float width)
    {
        pen.Fill(Outline.Box(new(0, 0, width, Height)), Ink.Down(0, 720, [.. Theme.Sky]));
        FarPainter.Draw(pen, Theme, width);
        pen.Fill(Outline.Box(new(0, 0, width, Height)), SkyPainter.Haze(Theme));
        Land(pen, Ridge.MiddleHills, width, Theme.Hills[0], Colour.Mix(Theme.Hills[0], Theme.Haze, 0.55f));
        Plants(pen, new(Theme, FarHaze), Ridge.MiddleHills, [90, 300, width - 740, width - 300, width - 80], 0.5f);
        Land(pen, Ridge.NearHills, width, Theme.Hills[1], Colour.Mix(Theme.Hills[1], Theme.Haze, 0.3f));
        Plants(pen, new(Theme, NearHaze), Ridge.NearHills, [EdgeTree, 250, width - 280, width - EdgeTree], 0.95f);
        Land(pen, Ridge.Ground, width, Colour.Mix(Theme.Hills[2], Colour.White, 0.14f), Colour.Mix(Theme.Hills[2], Theme.Front, 0.28f));
        for (var i = 0; i < Tufts.Length; i++)
        {
            GrassPainter.Draw(pen, Theme, Tufts[i] with { X = Tufts[i].X * width / 1920 }, i);
        }

        using (pen.Moved(new(-6, Height + 20)))
        {
            FrontPainter.DrawBlades(pen, Theme);
        }

        using (pen.Moved(new(width + 6, Height + 20), scaleX: -1))
        {
            FrontPainter.DrawBlades(pen, Theme);
        }
    }

    private static void Land(Pen pen, Ridge ridge, float width, Colour top, Colour foot) =>
        HillPainter.Fill(pen, ridge, width, Height, Ink.Down(ridge.Highest, ridge.Highest + 260, top, foot), Colour.Mix(top, Colour.White, 0.38f));

    private static void Plants(Pen pen, PlantPainter painter, Ridge ridge, ReadOnlySpan<float> places, float scale)
    {
        for (var i = 0; i < places.Length; i++)
        {
            using var _ = pen.Moved(new(places[i], ridge.At(places[i]) + 8), scaleX: scale, scaleY: scale);
            painter.Draw(pen, Theme.Plants[(i + 1) % Theme.Plants.Count]);
        }
    }
}
