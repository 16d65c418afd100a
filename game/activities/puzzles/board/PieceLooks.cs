using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Puzzles.Board;

/// <summary>Pictures in the shape of a piece: its shadow, and the light on its place. Both are soft, so few pixels do.</summary>
public sealed class PieceLooks : IDisposable
{
    /// <summary>How far they reach over the edges of the piece's picture, in pixels of it.</summary>
    public const float Margin = 96;

    private const float EdgeWidth = 9;
    private const float ShadowBlur = 32;
    private const float ShadowFineness = 0.125f;
    private const float LightFineness = 0.35f;

    private readonly Dictionary<Sprite, Sprite> _shadows = [];
    private readonly Dictionary<Sprite, Sprite> _lights = [];

    /// <summary>Dark, to lie somewhat below the piece.</summary>
    public Sprite ShadowOf(Sprite piece) => Find(_shadows, piece, ShadowFineness, (pen, place) =>
    {
        using var soft = pen.Layer(Shadow.InHand.Strength, ShadowBlur * ShadowFineness);
        pen.Sprite(piece, place, Palette.Ink);
    });

    /// <summary>White with a yellow edge, and the picture shimmers through.</summary>
    public Sprite LightOf(Sprite piece) => Find(_lights, piece, LightFineness, (pen, place) =>
    {
        pen.Halo(piece, place, EdgeWidth * LightFineness, Palette.Sun);
        pen.Halo(piece, place, 0, Palette.Paper);
        using var faint = pen.Layer(0.25f);
        pen.Sprite(piece, place);
    });

    public void Dispose()
    {
        foreach (var look in _shadows.Values.Concat(_lights.Values))
        {
            look.Texture?.Dispose();
        }

        _shadows.Clear();
        _lights.Clear();
    }

    private static Sprite Find(Dictionary<Sprite, Sprite> looks, Sprite piece, float fineness, Action<Pen, Rect> draw)
    {
        if (!looks.TryGetValue(piece, out var look))
        {
            var size = (piece.Size + new Vector2(2 * Margin)) * fineness;
            var place = new Rect(Margin, Margin, piece.Size.X, piece.Size.Y) * fineness;
            var texture = Texture.Draw((int)size.X, (int)size.Y, pen => draw(pen, place));
            look = Sprite.Create(texture, pixelsPerUnit: Screen.PixelsPerUnit * fineness);
            looks.Add(piece, look);
        }

        return look;
    }
}
