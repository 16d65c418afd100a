using ContentPack.Drawings;
using SkiaSharp;

namespace ContentPack.Games.Puzzles;

/// <summary>Knows what of the named things of a scene is seen on its pieces.</summary>
public sealed class ThingCover
{
    private const float Fineness = 0.2f;

    // Less than this share of a piece is only a dot in the distance.
    private const float Least = 0.03f;

    // A part of something large is named where it takes that share of the piece: a face, but no foot.
    private const float LeastOfPart = 0.2f;

    // Of a face at the edge and a little tree beside it, the face is named; of half a face and a whole baby, the baby.
    private const float WeightOfShare = 1.5f;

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

    /// <summary>
    /// What is mainly seen on a piece: the larger a thing is there, and the less of it is missing, the more it counts. Null where
    /// all are too small. Who has a face is where that is: nobody calls a belly and four legs a goat.
    /// </summary>
    /// <param name="outline">With its tabs and holes, where it lies in the scene: a neighbour's tab may take a whole bird away.</param>
    public Thing? MostIn(SKPath outline)
    {
        using var ink = new SKPaint();
        var piece = Draw(canvas => canvas.DrawPath(outline, ink)).Select(static pixel => pixel.Alpha > 127).ToArray();
        var size = piece.Count(static isPiece => isPiece);
        return _things.Where(thing => thing.Thing.Eye is not { } eye || outline.Contains(eye.X, eye.Y))
            .Select(thing => (thing.Thing, thing.Area, Count: thing.Seen.Zip(piece).Count(static pixel => pixel is (true, true))))
            .Select(static seen => (seen.Thing, seen.Count, Share: (float)seen.Count / seen.Area))
            .Where(seen => seen.Count > (seen.Share < 0.5f ? LeastOfPart : Least) * size)
            .OrderByDescending(static seen => seen.Count * MathF.Pow(seen.Share, WeightOfShare))
            .Select(static seen => seen.Thing)
            .FirstOrDefault();
    }

    private SKColor[] Draw(string svg)
    {
        using var picture = Raster.Read(svg);
        return Draw(canvas => canvas.DrawPicture(picture));
    }

    private SKColor[] Draw(Action<SKCanvas> draw)
    {
        using var bitmap = new SKBitmap(_width, _height);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        canvas.Scale(Fineness);
        draw(canvas);
        canvas.Flush();
        return bitmap.Pixels;
    }
}
