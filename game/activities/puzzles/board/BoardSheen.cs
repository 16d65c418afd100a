using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Puzzles.Board;

/// <summary>A band of light that runs once over a finished board.</summary>
public sealed class BoardSheen : Component
{
    private const float Seconds = 0.9f;
    private const float Strength = 0.55f;

    private readonly UiNode _band = new("Band", new Band());

    /// <summary>Lies on a canvas as large as the screen.</summary>
    public static UiNode Make(out BoardSheen sheen)
    {
        sheen = new BoardSheen();
        return new UiNode("Sheen", sheen, new Clip()) { Anchors = Anchors.BottomLeft, Pivot = Vector2.One / 2, Children = { sheen._band } };
    }

    /// <param name="middle">Of the board, on the screen.</param>
    /// <param name="size">Of the board, in pixels of the screen.</param>
    public void Run(Vector2 middle, Vector2 size)
    {
        var node = (UiNode)Node; // Made as one.
        (node.At, node.Size, node.Active) = (middle, size, true);
        _band.Size = new(size.Y, size.Y);
        _band.At = new(-size.X, 0);
        _band.SlideXTo(size.X, Seconds).Eased(Ease.SineInOut).OnComplete(() => node.Active = false);
    }

    protected override void OnCreate() => Node.Active = false;

    private sealed class Band : Drawing
    {
        public Band() => TakesPointer = false;

        protected override void Draw(Pen pen, Vector2 size)
        {
            var (slant, width) = (size.X * 0.4f, size.X * 0.35f);
            var (clear, light) = (Palette.Paper.WithAlpha(0), Palette.Paper.WithAlpha(Strength));
            var shape = Outline.Line([new(slant, 0), new(slant + width, 0), new(width, size.Y), new(0, size.Y)], closed: true);

            // Across the slanting sides, so that both edges are soft.
            var across = Vector2.Normalize(new(size.Y, slant)) * (width * size.Y / new Vector2(size.Y, slant).Length());
            var from = new Vector2(slant, 0);
            pen.Fill(shape, Ink.Line(from, from + across, clear, light, clear));
        }
    }
}
