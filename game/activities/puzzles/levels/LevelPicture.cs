using System.Numerics;
using App.Puzzles.Scripts.Data;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Puzzles.Levels;

/// <summary>A small board, cut as finely as that of its level.</summary>
public sealed class LevelPicture : Drawing
{
    private const float CutWidth = 4;

    private static readonly Colour[] Colours = [Palette.Go, Palette.Sun, Palette.Coral];

    public LevelPicture() => TakesPointer = false;

    /// <summary>Counted from 0.</summary>
    public int Level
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
        var board = new Rect(0, size.Y * 0.125f, size.X, size.Y * 0.75f);
        pen.Fill(Outline.Box(board, 8), Colours[Level]);
        var grid = PuzzlePivotData.GridOf(Level + 1);
        for (var column = 1; column < grid.X; column++)
        {
            var x = board.X + (board.Width * column / grid.X);
            pen.Stroke(Outline.Line([new(x, board.Bottom), new(x, board.Top)]), Palette.Paper, CutWidth);
        }

        for (var row = 1; row < grid.Y; row++)
        {
            var y = board.Y + (board.Height * row / grid.Y);
            pen.Stroke(Outline.Line([new(board.Left, y), new(board.Right, y)]), Palette.Paper, CutWidth);
        }
    }
}
