using System.Numerics;
using ContentPack.Drawings;
using SkiaSharp;

namespace ContentPack.Games.Puzzles;

/// <summary>Cuts a scene into the pieces of one level.</summary>
public sealed class JigsawCutter(SKPicture scene, Vector2 size, JigsawShapes shapes, float pixels)
{
    // A tab's height as a share of the cell's shorter side. The built-in shapes leave room for up to 0.36.
    private const float Tab = 0.32f;

    private readonly Vector2 _cell = size / new Vector2(shapes.Columns, shapes.Rows);

    private float TabHeight => MathF.Min(_cell.X, _cell.Y) * Tab;

    public byte[] Cut(int column, int row)
    {
        var point = shapes.PointOf(column, row);
        var (width, left) = Extent(point.X, _cell.X, shapes.HasLeftTab(column, row), TabOnRight(column, row) > 0);
        var (height, top) = Extent(point.Y, _cell.Y, shapes.HasTopTab(column, row), TabBelow(column, row) > 0);
        using var outline = OutlineOf(column, row);
        return Raster.Draw(width, height, canvas =>
        {
            canvas.Translate(left, top);
            canvas.Scale(pixels);
            canvas.Translate(-column * _cell.X, -row * _cell.Y);
            canvas.ClipPath(outline, antialias: true);
            canvas.DrawPicture(scene);
            DrawEdge(canvas, outline);
        });
    }

    /// <summary>The lines along which the whole scene is cut.</summary>
    public void DrawCuts(SKCanvas canvas, SKColor colour, float width)
    {
        using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width, Color = colour };
        using var all = new SKPathBuilder();
        foreach (var (column, row, _) in shapes.Cells)
        {
            using var outline = OutlineOf(column, row);
            all.AddPath(outline);
        }

        using var path = all.Detach();
        canvas.DrawPath(path, line);
    }

    /// <summary>A piece with its tabs and holes, where it lies in the scene.</summary>
    public SKPath OutlineOf(int column, int row)
    {
        var start = new Vector2(column, row) * _cell;
        var (right, down) = (new Vector2(_cell.X, 0), new Vector2(0, _cell.Y));
        using var path = new SKPathBuilder();
        path.MoveTo(start.X, start.Y);
        AddSide(path, start, right, row == 0 ? 0 : -TabBelow(column, row - 1));
        AddSide(path, start + right, down, TabOnRight(column, row));
        AddSide(path, start + right + down, -right, TabBelow(column, row));
        AddSide(path, start + down, -down, column == 0 ? 0 : -TabOnRight(column - 1, row));
        path.Close();
        return path.Detach();
    }

    /// <summary>The picture's length in pixels along one side, and where in it the cell begins.</summary>
    private (int Length, float Start) Extent(float point, float cell, bool hasTabBefore, bool hasTabAfter)
    {
        var before = hasTabBefore ? TabHeight / (0.5f - point) : 0;
        var after = (cell + (hasTabAfter ? TabHeight : 0)) / (0.5f + point);
        var length = (int)MathF.Ceiling(MathF.Max(before, after) * pixels);
        return (length, (0.5f - point) * length);
    }

    // 1 for a tab, -1 for a hole, 0 at the edge of the scene.
    private int TabOnRight(int column, int row) => column == shapes.Columns - 1 ? 0 : shapes.HasLeftTab(column + 1, row) ? -1 : 1;

    private int TabBelow(int column, int row) => row == shapes.Rows - 1 ? 0 : shapes.HasTopTab(column, row + 1) ? -1 : 1;

    private void AddSide(SKPathBuilder path, Vector2 from, Vector2 way, int tab)
    {
        if (tab != 0)
        {
            // Round head on a narrow neck, drawn to the left of the way, which is outwards.
            var up = Vector2.Normalize(new Vector2(way.Y, -way.X)) * TabHeight * tab;
            path.LineTo(At(0.37f, 0));
            path.CubicTo(At(0.42f, 0), At(0.42f, 0.17f), At(0.395f, 0.31f));
            path.CubicTo(At(0.33f, 0.62f), At(0.38f, 1), At(0.5f, 1));
            path.CubicTo(At(0.62f, 1), At(0.67f, 0.62f), At(0.605f, 0.31f));
            path.CubicTo(At(0.58f, 0.17f), At(0.58f, 0), At(0.63f, 0));

            SKPoint At(float along, float height)
            {
                var point = from + (way * along) + (up * height);
                return new(point.X, point.Y);
            }
        }

        path.LineTo(from.X + way.X, from.Y + way.Y);
    }

    /// <summary>Light from the upper left and a fine dark line, so that placed pieces still show their shapes.</summary>
    private void DrawEdge(SKCanvas canvas, SKPath outline)
    {
        var fine = Math.Clamp(TabHeight / 90, 0.7f, 1);
        using var light = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 9 * fine, Color = SKColors.White.WithAlpha(140) };
        using var line = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 4 * fine, Color = new SKColor(0x2B, 0x2F, 0x5E, 66) };
        canvas.Save();
        canvas.Translate(2 * fine, 4 * fine);
        canvas.DrawPath(outline, light);
        canvas.Restore();
        canvas.DrawPath(outline, line);
    }
}
