using System.Numerics;
using ContentPack.Drawings;
using SkiaSharp;

namespace ContentPack.Games.Puzzles;

/// <summary>Knows what of the named things of a scene is seen in the cells of a grid.</summary>
public sealed class ThingCover
{
    private const float Fineness = 0.2f;

    // Less than this share of a cell is only a dot in the distance.
    private const float Least = 0.03f;

    // A part of something large is named where it takes that share of the cell: a face, but no foot.
    private const float LeastOfPart = 0.2f;

    private readonly int _width;
    private readonly int _height;
    private readonly (Thing Thing, bool[] Seen, int Area)[] _things;

    public ThingCover(SceneDrawing scene)
    {
        (_width, _height) = ((int)(scene.Width * Fineness), (int)(scene.Height * Fineness));
        var whole = Draw(scene.Whole);
        _things = [.. scene.Things.Select((thing, number) =>
        {
            // What changes when it is taken away is what is seen of it.
            var seen = Draw(scene.Without(number)).Zip(whole, static (without, with) => without != with).ToArray();
            return (thing, seen, seen.Count(static isSeen => isSeen));
        })];
    }

    /// <summary>What a piece shows: the largest thing of which at least half is on it, or else a large part. Null where neither is.</summary>
    public Thing? MostIn(Vector2 cell, Vector2 grid)
    {
        var size = new Vector2(_width, _height) / grid;
        return _things.Select(thing => (thing.Thing, thing.Area, Count: Count(thing.Seen, cell * size, size)))
            .Select(static seen => (seen.Thing, seen.Count, IsPart: seen.Count * 2 < seen.Area))
            .Where(seen => seen.Count > (seen.IsPart ? LeastOfPart : Least) * size.X * size.Y)
            .OrderBy(static seen => seen.IsPart).ThenByDescending(static seen => seen.Count)
            .Select(static seen => seen.Thing)
            .FirstOrDefault();
    }

    private int Count(bool[] seen, Vector2 corner, Vector2 size) =>
        Enumerable.Range((int)corner.Y, (int)size.Y).Sum(y => seen.AsSpan((y * _width) + (int)corner.X, (int)size.X).Count(true));

    private SKColor[] Draw(string svg)
    {
        using var picture = Raster.Read(svg);
        using var bitmap = new SKBitmap(_width, _height);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Scale(Fineness);
        canvas.DrawPicture(picture);
        canvas.Flush();
        return bitmap.Pixels;
    }
}
