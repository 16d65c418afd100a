/*
 * Draws the chosen icon in white into the node's box. Setting Icon asks for a redraw; Draw then
 * takes the strokes from StrokesOf and lays them, scaled and centred, over the box. An icon is
 * nothing but entries in that table, so a new one needs a value in the enum and a case there.
 */
using System.Numerics;
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>Draws an icon into its box. One weight of line, round ends.</summary>
public sealed class IconDrawing : Drawing
{
    /// <summary>
    /// Side of the square in which the paths are written. It has to match their coordinates, or
    /// icons come out in the wrong size and off centre.
    /// </summary>
    private const float DrawnSize = 100;

    public IconDrawing() => TakesPointer = false;

    public Icon Icon
    {
        get;
        set
        {
            field = value;
            Redraw();
        }
    }

    protected override void Draw(Pen pen, Vector2 size)
    {
        // The shorter side decides, so an icon keeps its proportions. A box of 200 by 120 gives a
        // scale of 1.2 and moves the drawing 40 to the right.
        var scale = MathF.Min(size.X, size.Y) / DrawnSize;
        using var _ = pen.Moved((size - new Vector2(DrawnSize * scale)) / 2, scaleX: scale, scaleY: scale);
        foreach (var (path, width, isFilled) in StrokesOf(Icon))
        {
            var outline = Outline.Path(path);
            // Fill and stroke may both apply: Play is filled and outlined, while the body of Lock
            // has width 0 and is only filled.
            if (isFilled)
            {
                pen.Fill(outline, Colour.White);
            }

            if (width > 0)
            {
                pen.Stroke(outline, Colour.White, width);
            }
        }
    }

    private static (string Path, float Width, bool IsFilled)[] StrokesOf(Icon icon) => icon switch
    {
        Icon.Check => [("M20 54L42 74L80 30", 17, false)],
        Icon.Plus => [("M50 20V80M20 50H80", 17, false)],
        Icon.Close => [("M26 26L74 74M74 26L26 74", 16, false)],
        Icon.Back => [("M60 22L32 50L60 78", 17, false)],
        Icon.Next => [("M40 22L68 50L40 78", 17, false)],
        Icon.First => [("M74 26L50 50L74 74M28 26V74", 15, false)],
        Icon.Last => [("M26 26L50 50L26 74M72 26V74", 15, false)],
        Icon.Play => [("M34 24L76 50L34 76Z", 14, true)],
        Icon.Pause => [("M36 26V74M64 26V74", 17, false)],
        Icon.Replay => [("M76 36A32 32 0 1 0 82 52", 14, false), ("M84 16V42H58Z", 6, true)],
        Icon.Undo => [("M36 34H58A20 20 0 0 1 58 74H38", 15, false), ("M44 16L22 34L44 52Z", 8, true)],
        Icon.Erase => [("M38 24H84V76H38L14 50Z", 10, false), ("M50 41L68 59M68 41L50 59", 10, false)],
        Icon.Space => [("M14 44V66H86V44", 11, false)],
        Icon.Menu => [("M22 28H78M22 50H78M22 72H78", 14, false)],
        Icon.Lock =>
        [
            ("M32 48V34A18 18 0 0 1 68 34V48", 12, false),
            ("M33 44H67A13 13 0 0 1 80 57V75A13 13 0 0 1 67 88H33A13 13 0 0 1 20 75V57A13 13 0 0 1 33 44Z", 0, true),
        ],
        _ => [],
    };
}
