using System.Numerics;
using ContentPack.Drawings;
using SkiaSharp;

namespace ContentPack.Games.Puzzles;

/// <summary>Knows how much of the grid's cells each named thing of a scene covers.</summary>
public sealed class ThingCover
{
    private const float Fineness = 0.2f;

    // Less than this share of a cell is only the tip of an ear.
    private const float Least = 0.05f;

    private readonly SKImageInfo _info;
    private readonly Shape[] _shapes;

    public ThingCover(SceneDrawing scene)
    {
        _info = new SKImageInfo((int)(scene.Width * Fineness), (int)(scene.Height * Fineness), SKColorType.Alpha8, SKAlphaType.Premul);
        _shapes = [.. scene.Things.Select(Draw)];
    }

    /// <summary>What a piece shows: something whole rather than a part of something large. Null where no named thing is.</summary>
    public Thing? MostIn(Vector2 cell, Vector2 grid)
    {
        var size = new Vector2(_info.Width, _info.Height) / grid;
        var shares = _shapes.Select(shape => (shape.Thing, OfCell: shape.Count(cell * size, size) / (size.X * size.Y), Whole: shape.Area / (size.X * size.Y)));
        return shares
            .Where(static share => share.OfCell > Least)
            .OrderByDescending(static share => (share.OfCell / share.Whole) + (2 * share.OfCell))
            .Select(static share => share.Thing)
            .FirstOrDefault();
    }

    private Shape Draw(Thing thing)
    {
        using var picture = Raster.Read(SceneDrawing.Text(thing.Drawing));
        using var bitmap = new SKBitmap(_info);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Scale(Fineness);
        canvas.DrawPicture(picture);
        canvas.Flush();
        return new(thing, bitmap.Bytes, bitmap.RowBytes);
    }

    private sealed record Shape(Thing Thing, byte[] Alpha, int RowLength)
    {
        public int Area { get; } = Alpha.Count(IsCovered);

        public int Count(Vector2 corner, Vector2 size) => Enumerable.Range((int)corner.Y, (int)size.Y)
            .Sum(y => Alpha.Skip((y * RowLength) + (int)corner.X).Take((int)size.X).Count(IsCovered));

        private static bool IsCovered(byte alpha) => alpha > 127;
    }
}
