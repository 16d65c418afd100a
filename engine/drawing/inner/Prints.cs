using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Zerin.Engine;

/// <summary>
/// Keeps each sprite on a sheet in the size in which it is shown. Drawings are made for just that size, so that they
/// are sharp in every window, and made anew when it has changed and settled.
/// </summary>
internal sealed class Prints(Surface surface) : IDisposable
{
    // While something grows or shrinks, a print that is a little too small or much too large will do.
    private const float LeastRatio = 0.8f;
    private const float GreatestRatio = 3;

    private const int PicturesKept = 300;
    private const int PicturesBetweenSweeps = 100;

    private readonly SheetRack _sheets = new(surface);
    private readonly Dictionary<Sprite, List<Print>> _bySprite = [];
    private readonly List<(Sprite Sprite, Vector2 Scale)> _wanted = [];
    private long _picture;

    public void BeginPicture()
    {
        _picture++;
        if (_picture % PicturesBetweenSweeps == 0)
        {
            Sweep(_picture - PicturesKept);
        }
    }

    /// <summary>Gives back everything that the last picture didn't show.</summary>
    public void KeepOnlyShown() => Sweep(_picture);

    /// <summary>The same for a quiet moment: more is made anew, and lies on as few sheets as it needs.</summary>
    public void TidyUp() => Sweep(_picture, mostWaste: 2);

    /// <summary>
    /// The print for a scale in pixels of the surface a pixel of the sprite. While the sprite moves, one that is not
    /// quite sharp may do. Null when there is nothing to show.
    /// </summary>
    public Print? Find(Sprite sprite, Vector2 scale, in PrintLook look, out bool isSharp)
    {
        isSharp = true;
        if (sprite.Texture is { IsAlive: false })
        {
            return null;
        }

        scale = ScaleFor(sprite, scale);
        if (FindMade(sprite, scale, look.IsStill) is { } made)
        {
            isSharp = Fits(made, sprite, scale);
            made.LastUsed = _picture;
            Refresh(made, sprite);
            return made;
        }

        var best = BestScale(sprite, scale, look);
        using var proof = Proof.Of(sprite, best, surface.SheetColours);
        isSharp = best == scale;
        return Keep(sprite, best, proof);
    }

    /// <summary>Notes a print that will be asked for soon, to make it together with others.</summary>
    public void Announce(Sprite sprite, Vector2 scale, in PrintLook look)
    {
        if (sprite.Texture is { IsAlive: false })
        {
            return;
        }

        scale = ScaleFor(sprite, scale);
        if (scale == Vector2.One && sprite.Texture?.HasFrame(surface.SheetColours) == true)
        {
            // To wait for other threads would take longer than to copy it.
            return;
        }

        var wanted = (sprite.Look, BestScale(sprite, scale, look));
        if (FindMade(sprite, scale, look.IsStill) is null && !_wanted.Contains(wanted))
        {
            _wanted.Add(wanted);
        }
    }

    /// <summary>Makes everything announced, on all cores: a new scene brings a hundred drawings at once.</summary>
    public void MakeAnnounced()
    {
        if (_wanted.Count == 0)
        {
            return;
        }

        var proofs = new Proof[_wanted.Count];
        Background.Together(proofs.Length, i => proofs[i] = Proof.Of(_wanted[i].Sprite, _wanted[i].Scale, surface.SheetColours));
        for (var i = 0; i < proofs.Length; i++)
        {
            Keep(_wanted[i].Sprite, _wanted[i].Scale, proofs[i]);
            proofs[i].Dispose();
        }

        _wanted.Clear();
    }

    public void Dispose()
    {
        _sheets.Dispose();
        _bySprite.Clear();
    }

    private static bool Fits(Print print, Sprite sprite, Vector2 scale) =>
        MathF.Abs(print.Scale.X - scale.X) * sprite.Size.X < 0.5f && MathF.Abs(print.Scale.Y - scale.Y) * sprite.Size.Y < 0.5f;

    /// <summary>What moves will most likely come to rest in its usual size.</summary>
    private Vector2 BestScale(Sprite sprite, Vector2 scale, in PrintLook look) =>
        look.IsStill || sprite.Texture is not null ? scale : Limit(sprite, Vector2.Max(scale, new(look.UsualScale, look.UsualScale)));

    private Vector2 ScaleFor(Sprite sprite, Vector2 scale)
    {
        if (sprite.Texture is null)
        {
            return Limit(sprite, scale);
        }

        // Textures that are shown much smaller are halved until they are at most twice as large as needed.
        var level = 1f;
        for (var left = MathF.Max(scale.X, scale.Y); left <= 0.5f && level > 1 / 32f; left *= 2)
        {
            level /= 2;
        }

        return Limit(sprite, new(level, level));
    }

    /// <summary>Keeps a print within the largest sheet that the device can make.</summary>
    private Vector2 Limit(Sprite sprite, Vector2 scale)
    {
        var (area, most) = (sprite.DrawnArea, surface.MaxSheetSize - Proof.MostEdge);
        return Vector2.Min(scale, new(most / area.Width, most / area.Height));
    }

    /// <summary>The right print or, while the sprite moves, the nearest one.</summary>
    private Print? FindMade(Sprite sprite, Vector2 scale, bool isStill)
    {
        if (!_bySprite.TryGetValue(sprite.Look, out var prints))
        {
            return null;
        }

        Print? nearest = null;
        foreach (var print in prints)
        {
            if (print.IsGone)
            {
                continue;
            }

            if (Fits(print, sprite, scale))
            {
                return print;
            }

            if (!isStill && print.Scale.X >= scale.X * LeastRatio && print.Scale.Y >= scale.Y * LeastRatio &&
                print.Scale.X <= scale.X * GreatestRatio && print.Scale.Y <= scale.Y * GreatestRatio &&
                (nearest is null || print.Scale.X < nearest.Scale.X))
            {
                nearest = print;
            }
        }

        return nearest;
    }

    private Print Keep(Sprite sprite, Vector2 scale, Proof proof)
    {
        var (width, height) = (proof.Pixels.Width, proof.Pixels.Height);
        var sheet = _sheets.Put(proof, _picture - PicturesKept, _picture, out var x, out var y);
        var print = new Print(sheet, SKRectI.Create(x, y, width, height), scale, proof.Corner)
        {
            Edge = proof.Edge,
            IsOpaque = proof.IsOpaque,
            Version = sprite.Texture?.Version ?? 0,
            LastUsed = _picture,
        };
        sheet.Prints.Add(print);
        if (SheetRack.IsLarge(width, height) && sprite.Texture is null or { IsOpaque: true })
        {
            sprite.Look.Solid = SolidArea.Find(proof, new(scale.X, scale.Y));
        }

        ref var prints = ref CollectionsMarshal.GetValueRefOrAddDefault(_bySprite, sprite.Look, out _);
        prints ??= [];
        prints.RemoveAll(static old => old.IsGone);
        prints.Add(print);
        return print;
    }

    /// <summary>Brings a print up to date when its texture was written to.</summary>
    private void Refresh(Print print, Sprite sprite)
    {
        if (sprite.Texture is not { } texture || texture.Version == print.Version)
        {
            return;
        }

        var changed = texture.ChangedSince(print.Version);
        print.Version = texture.Version;
        if (texture.IsOpaque && print.Scale == Vector2.One && sprite.Size == new Vector2(texture.Width, texture.Height))
        {
            // A video's picture, which has to be quick, can be taken as it is.
            using var all = texture.Peek();
            print.Sheet.Write(all, print.Place.Left + print.Edge, print.Place.Top + print.Edge);
            return;
        }

        var at = SKPointI.Empty;
        using var proof = print.Scale == Vector2.One
            ? Proof.OfChange(texture, sprite.Rect, changed, surface.SheetColours, out at)
            : Proof.Of(sprite, print.Scale, surface.SheetColours);
        if (proof is not null)
        {
            using var pixels = proof.Pixels.PeekPixels();
            print.Sheet.Write(pixels, print.Place.Left + at.X, print.Place.Top + at.Y);
        }
    }

    private void Sweep(long keptFrom, int mostWaste = 8)
    {
        foreach (var (sprite, prints) in _bySprite)
        {
            if (sprite.Texture is { IsAlive: false })
            {
                prints.ForEach(static print => print.LastUsed = 0);
            }
        }

        _sheets.Sweep(keptFrom, mostWaste);
        foreach (var (sprite, prints) in _bySprite)
        {
            if (!IsAnyUsedSince(keptFrom, prints))
            {
                _bySprite.Remove(sprite);
            }
        }
    }

    private static bool IsAnyUsedSince(long picture, List<Print> prints)
    {
        foreach (var print in prints)
        {
            if (!print.IsGone && print.LastUsed >= picture)
            {
                return true;
            }
        }

        return false;
    }
}
