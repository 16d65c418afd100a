using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Colouring;

/// <summary>White paper on a wooden board, in front of which a finished picture is looked at.</summary>
internal sealed class Easel : Drawing
{
    private const float Edge = 26;
    private const float LipHeight = 12;

    private static readonly Colour Wood = Colour.Mix(Palette.Cream, Palette.TintPeach, 0.4f);
    private static readonly Colour DarkWood = Colour.Mix(Palette.TintPeach, Palette.SunInk, 0.3f);

    public override float Overhang => Edge + LipHeight + Shadow.Tile.Reach;

    /// <summary>Place and scale in the world at which something of the given size, in units, fills a box of the screen.</summary>
    public static (Vector3 Place, Vector2 Scale) Fit(UiNode area, Vector2 size)
    {
        var corners = area.WorldCorners();
        var room = (corners[2] - corners[0]) / Screen.PixelsPerUnit;
        return (Camera.Main.ScreenToWorld((corners[0] + corners[2]) / 2) with { Z = 0 }, new(MathF.Min(room.X / size.X, room.Y / size.Y)));
    }

    protected override void Draw(Pen pen, Vector2 size)
    {
        var paper = new Rect(0, 0, size.X, size.Y);
        var lip = Outline.Box(paper.Grown(Edge) with { Y = LipHeight - Edge }, Corner.Field);
        Shadow.Tile.Draw(pen, lip);
        pen.Fill(lip, DarkWood);
        pen.Fill(Outline.Box(paper.Grown(Edge), Corner.Field), Wood);
        pen.Fill(Outline.Box(paper), Palette.Paper);
    }
}
