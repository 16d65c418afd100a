using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Sequencing.Engine;

/// <summary>The pictures of which a tile is made, and the slot in which it would fit. All of one width have the same.</summary>
public sealed class TileLook
{
    public const float Height = 136;

    private const float Room = 20;

    private const int DotsInRow = 5;
    private const float DotGap = 17;

    private static readonly Colour Crust = Colour.Hex("#B5713A");
    private static readonly Colour Icing = Colour.Hex("#FFF3DC");
    private static readonly Colour Hole = Colour.Hex("#1F5585");

    /// <param name="width">In pixels.</param>
    public TileLook(float width)
    {
        Width = width;
        Body = Draw(static (pen, box) =>
        {
            pen.Shadow(Outline.Box(box, 36), 8, 9, Palette.Ink.WithAlpha(0.28f));
            pen.Fill(Outline.Box(box with { Y = box.Y + 8 }, 36), Crust);
        });
        Rim = Draw(static (pen, box) => pen.Fill(Outline.Box(box, 36), Colour.White));
        Face = Draw(static (pen, box) =>
        {
            pen.Fill(Outline.Box(box.Grown(-11), 27), Icing);
            pen.Fill(Outline.Box(new(box.X + 30, box.Y + 20, 36, 8), 4), Colour.White);
        });
        Slot = Draw(static (pen, box) =>
        {
            pen.Fill(Outline.Box(box.Grown(-4), 34), Hole);
            pen.Fill(Outline.Box(box.Grown(-4) with { Y = box.Y + 14 }, 34), Hole.WithAlpha(0.6f));
        });
        Sound = Sprite.Draw(90, 90, static pen => pen.Stroke(Outline.Path("M14 34V56M34 16V74M54 26V64M74 38V52"), Colour.White, 12));
        Light = Sprite.Draw(60, 30, static pen => pen.Fill(Outline.Box(new(4, 6, 52, 16), 8), Colour.White));
    }

    public float Width { get; }

    public Sprite Body { get; }

    /// <summary>White, to be coloured.</summary>
    public Sprite Rim { get; }

    public Sprite Face { get; }

    public Sprite Slot { get; }

    /// <summary>White, to be coloured.</summary>
    public Sprite Sound { get; }

    /// <summary>White, to be coloured.</summary>
    public Sprite Light { get; }

    /// <summary>As many as the number says, in rows of five. White, to be coloured.</summary>
    public static Sprite DrawDots(int number) => Sprite.Draw(DotsInRow * DotGap, Math.Max(1, (number + DotsInRow - 1) / DotsInRow) * DotGap, pen =>
    {
        for (var dot = 0; dot < number; dot++)
        {
            var (row, inRow) = (dot / DotsInRow, Math.Min(DotsInRow, number - (dot / DotsInRow * DotsInRow)));
            var left = ((DotsInRow - inRow) * DotGap / 2) + (DotGap / 2);
            pen.Fill(Outline.Circle(new(left + (dot % DotsInRow * DotGap), (row + 0.5f) * DotGap), 6.5f), Colour.White);
        }
    });

    private Sprite Draw(Action<Pen, Rect> draw) => Sprite.Draw(Width + (2 * Room), Height + (2 * Room), pen => draw(pen, new Rect(Room, Room, Width, Height)));
}
