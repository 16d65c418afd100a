using System.Numerics;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>
/// Keeps each sprite on a sheet in the size in which it is shown: small ones together, large ones alone. Drawings are
/// made for just that size, so that they are sharp in every window, and made anew when it has changed and settled.
/// </summary>
internal sealed class Prints(Surface surface) : IDisposable
{
    private const int SheetSize = 2048;
    private const int LargestShared = 640;
    private const int MostShared = 4;

    // While something grows or shrinks, a print that is a little too small or much too large will do.
    private const float LeastRatio = 0.8f;
    private const float GreatestRatio = 3;

    private const int PicturesKept = 300;
    private const int PicturesBetweenSweeps = 100;

    private readonly Dictionary<Sprite, List<Print>> _bySprite = [];
    private readonly List<Sheet> _shared = [];
    private readonly List<Sheet> _own = [];
    private long _picture;

    public int SheetCount => _shared.Count + _own.Count;

    public void BeginPicture()
    {
        _picture++;
        if (_picture % PicturesBetweenSweeps == 0)
        {
            Sweep();
        }
    }

    /// <summary>
    /// The print for a scale in pixels of the surface a pixel of the sprite. While the sprite moves, one that is not
    /// quite sharp may do.
    /// </summary>
    public Print? Find(Sprite sprite, Vector2 scale, bool isStill, float usualScale, out bool isSharp)
    {
        isSharp = true;
        if (sprite.Texture is { IsAlive: false } || sprite.Size.X <= 0 || sprite.Size.Y <= 0)
        {
            return null;
        }

        scale = Limit(sprite, sprite.Texture is null ? scale : HalvedFor(scale));

        if (!_bySprite.TryGetValue(sprite.Look, out var prints))
        {
            prints = [];
            _bySprite[sprite.Look] = prints;
        }

        Print? nearest = null;
        for (var i = prints.Count - 1; i >= 0; i--)
        {
            var print = prints[i];
            if (print.IsGone)
            {
                prints.RemoveAt(i);
            }
            else if (Fits(print, sprite, scale))
            {
                return Use(print, sprite);
            }
            else if (print.Scale.X >= scale.X * LeastRatio && print.Scale.Y >= scale.Y * LeastRatio &&
                     print.Scale.X <= scale.X * GreatestRatio && print.Scale.Y <= scale.Y * GreatestRatio &&
                     (nearest is null || print.Scale.X < nearest.Scale.X))
            {
                nearest = print;
            }
        }

        if (nearest is not null && !isStill)
        {
            isSharp = false;
            return Use(nearest, sprite);
        }

        // What moves will most likely come to rest in its usual size.
        var made = Make(sprite, isStill || sprite.Texture is not null ? scale : Limit(sprite, Vector2.Max(scale, new(usualScale, usualScale))));
        made.LastUsed = _picture;
        prints.Add(made);
        isSharp = Fits(made, sprite, scale);
        return made;
    }

    private static bool Fits(Print print, Sprite sprite, Vector2 scale) =>
        MathF.Abs(print.Scale.X - scale.X) * sprite.Size.X < 0.5f && MathF.Abs(print.Scale.Y - scale.Y) * sprite.Size.Y < 0.5f;

    public void Dispose()
    {
        foreach (var sheet in _shared.Concat(_own))
        {
            sheet.Dispose();
        }

        _shared.Clear();
        _own.Clear();
        _bySprite.Clear();
    }

    /// <summary>Textures that are shown much smaller are halved until they are at most twice as large as needed.</summary>
    private static Vector2 HalvedFor(Vector2 scale)
    {
        var level = 1f;
        for (var left = MathF.Max(scale.X, scale.Y); left <= 0.5f && level > 1 / 32f; left *= 2)
        {
            level /= 2;
        }

        return new(level, level);
    }

    private Print Use(Print print, Sprite sprite)
    {
        print.LastUsed = _picture;
        if (sprite.Texture is { } texture && texture.Version != print.Version)
        {
            print.Version = texture.Version;
            using var proof = Proof.Of(sprite, print.Scale);
            using var pixels = proof.Pixels.PeekPixels();
            print.Sheet.Write(pixels, print.Place.Left, print.Place.Top);
        }

        return print;
    }

    /// <summary>Keeps a print within the largest sheet that the device can make.</summary>
    private Vector2 Limit(Sprite sprite, Vector2 scale)
    {
        var (area, most) = (sprite.DrawnArea, surface.MaxSheetSize - Proof.MostEdge);
        return Vector2.Min(scale, new(most / area.Width, most / area.Height));
    }

    private Print Make(Sprite sprite, Vector2 scale)
    {
        using var proof = Proof.Of(sprite, scale);
        var (width, height) = (proof.Pixels.Width, proof.Pixels.Height);
        var sheet = FindRoom(width, height, out var x, out var y);
        using var pixels = proof.Pixels.PeekPixels();
        sheet.Write(pixels, x, y);
        var print = new Print(sheet, SKRectI.Create(x, y, width, height), scale, proof.Corner)
        {
            Edge = proof.Edge,
            IsOpaque = proof.IsOpaque,
            Version = sprite.Texture?.Version ?? 0,
        };
        sheet.Prints.Add(print);
        if (_own.Contains(sheet))
        {
            sprite.Look.Solid = SolidArea.Find(proof, new(scale.X, scale.Y));
        }

        return print;
    }

    private Sheet FindRoom(int width, int height, out int x, out int y)
    {
        if (width > LargestShared || height > LargestShared)
        {
            var own = surface.NewSheet(width, height);
            _own.Add(own);
            (x, y) = (0, 0);
            return own;
        }

        foreach (var sheet in _shared)
        {
            if (sheet.TryPlace(width, height, out x, out y))
            {
                return sheet;
            }
        }

        var free = FindStale() ?? surface.NewSheet(SheetSize, SheetSize);
        free.TryPlace(width, height, out x, out y);
        return free;
    }

    /// <summary>A full sheet of which less than half is still in use; the rest finds its place again.</summary>
    private Sheet? FindStale()
    {
        if (_shared.Count >= MostShared)
        {
            foreach (var sheet in _shared)
            {
                if (sheet.Prints.TrueForAll(print => print.LastUsed < _picture) &&
                    sheet.Prints.Count(print => print.LastUsed >= _picture - PicturesKept) < sheet.Prints.Count / 2)
                {
                    sheet.Clear();
                    return sheet;
                }
            }
        }

        var added = surface.NewSheet(SheetSize, SheetSize);
        _shared.Add(added);
        return added;
    }

    /// <summary>Gives back what has not been shown for a while.</summary>
    private void Sweep()
    {
        _own.RemoveAll(sheet =>
        {
            var isOld = sheet.Prints.TrueForAll(print => print.LastUsed < _picture - PicturesKept);
            if (isOld)
            {
                sheet.Dispose();
            }

            return isOld;
        });
        foreach (var (sprite, prints) in _bySprite)
        {
            prints.RemoveAll(static print => print.IsGone);
            if (prints.TrueForAll(print => print.LastUsed < _picture - PicturesKept))
            {
                _bySprite.Remove(sprite);
            }
        }
    }
}
