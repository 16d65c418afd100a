using System.Numerics;
using System.Runtime.CompilerServices;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Puzzles.Scripts.Views;

/// <summary>Pictures in the shape of a piece: its shadow, and the light on its place. Each is made once.</summary>
public static class PieceLooks
{
    private const float EdgeWidth = 9;
    private const float ShadowBlur = 26;

    private static readonly ConditionalWeakTable<Sprite, Sprite> Shadows = [];
    private static readonly ConditionalWeakTable<Sprite, Sprite> Lights = [];

    /// <summary>Soft and dark, to lie somewhat below the piece.</summary>
    public static Sprite ShadowOf(Sprite piece) => Shadows.GetValue(piece, static piece => Draw(piece, (pen, place) =>
    {
        using var soft = pen.Layer(Shadow.InHand.Strength, ShadowBlur);
        pen.Sprite(piece, place, Palette.Ink);
    }));

    /// <summary>White with a yellow edge, and the picture shimmers through.</summary>
    public static Sprite LightOf(Sprite piece) => Lights.GetValue(piece, static piece => Draw(piece, (pen, place) =>
    {
        pen.Halo(piece, place, EdgeWidth, Palette.Sun);
        pen.Halo(piece, place, 0, Palette.Paper);
        using var faint = pen.Layer(0.25f);
        pen.Sprite(piece, place);
    }));

    private static Sprite Draw(Sprite piece, Action<IPen, Rect> draw) =>
        Sprite.Draw(piece.Size.X, piece.Size.Y, pen => draw(pen, new Rect(0, 0, piece.Size.X, piece.Size.Y)), Vector2.One / 2);
}
