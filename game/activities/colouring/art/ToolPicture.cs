/*
 * Draws a pen or a bucket, as Tool says, from fixed outlines laid over one another. The order of
 * the calls matters, because later shapes cover earlier ones.
 */
using App.ArtActivities.Scripts;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Colouring.Art;

/// <summary>A felt pen or a bucket.</summary>
internal sealed class ToolPicture : HandTool
{
    private static readonly Colour Shade = Colour.Hex("#B9BFD6");
    private static readonly Colour Metal = Colour.Hex("#E9EDF8");

    public required ActiveTool Tool { get; init; }

    protected override void Draw(Pen pen)
    {
        // Every value other than Marker falls through to the bucket.
        if (Tool == ActiveTool.Marker)
        {
            var body = Outline.Path("M22 62L70 14A11 11 0 0 1 86 30L38 78Z");
            pen.Shadow(body, 8, 5, Palette.Ink.WithAlpha(0.3f));
            pen.Fill(Outline.Path("M2 98L10 76L24 90Z"), Colour.White);
            pen.Fill(Outline.Path("M10 76L22 62L38 78L24 90Z"), Shade);
            pen.Fill(body, Colour.White);
            // Half transparent and on top of the white body, whose lower right side it darkens;
            // drawn earlier, it would be covered.
            pen.Fill(Outline.Path("M30 70L78 22A11 11 0 0 1 86 30L38 78Z"), Shade.WithAlpha(0.5f));
            return;
        }

        var bucket = Outline.Path("M30 34L74 8L96 52L52 78Z");
        pen.Shadow(bucket, 8, 5, Palette.Ink.WithAlpha(0.3f));
        pen.Fill(Outline.Path("M2 98Q4 60 34 44L46 56Q20 66 2 98Z"), Colour.White);
        // Filled after the white stream of paint, so that the bucket hides the part that runs
        // beneath it.
        pen.Fill(bucket, Metal);
        pen.Fill(Outline.Path("M62 15L74 8L96 52L84 59Z"), Shade);
        pen.Stroke(Outline.Path("M30 34L52 78"), Colour.White, 10);
        pen.Stroke(Outline.Path("M48 24Q84 -6 86 32"), Shade, 4);
    }
}
