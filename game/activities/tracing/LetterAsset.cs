using System.Numerics;
using Zerin.Engine;

namespace App.ZuvudAzazova.Scripts.Core;

/// <summary>A letter that is ready to be traced. All measures are units around the middle of its picture.</summary>
public sealed class LetterAsset
{
    public LetterAsset(string name, GlyphJson glyph, Sprite outline)
    {
        (Name, OutlineSprite) = (name, outline);
        var (unit, middle) = (outline.PixelsPerUnit, outline.Size / 2);
        Extent = Rect.Between((new Vector2(glyph.MinX, glyph.MinY) - middle) / unit, (new Vector2(glyph.MaxX, glyph.MaxY) - middle) / unit);
        Strokes =
        [
            .. glyph.Strokes.Take(glyph.StrokeCount).Select(stroke => new StrokeAsset(
                stroke.StrokeType, [.. stroke.StrokePositions.Select(point => (new Vector2(point.X, point.Y) - middle) / unit)], stroke.ColorValues)),
        ];
    }

    public string Name { get; }

    public Sprite OutlineSprite { get; }

    public Rect Extent { get; }

    public IReadOnlyList<StrokeAsset> Strokes { get; }
}
