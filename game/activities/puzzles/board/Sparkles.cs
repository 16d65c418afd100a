using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Puzzles.Scripts.Views;

/// <summary>Little stars that fly up where a piece has found its place.</summary>
internal static class Sparkles
{
    private const float Side = 44;

    private static IReadOnlyList<Sprite> Own => Game.Current.Single<Shapes>().Sprites;

    /// <param name="at">Middle of the piece in the world.</param>
    /// <param name="size">Of the piece, in units.</param>
    public static Node Burst(Vector3 at, Vector2 size) => new("Sparkles", new Particles
    {
        Sprites = Own,
        Colours = [Palette.Sun, Palette.Paper, Colour.Mix(Palette.Sun, Palette.Paper, 0.5f)],
        Count = 14,
        LifeSeconds = 0.7f,
        Area = size * 0.8f,
        Speed = new(1.5f, 4),
        Gravity = 5,
        Scale = new(0.5f, 1),
        SortingLayer = Layers.Foreground,
    })
    { Position = at };

    private sealed class Shapes
    {
        public IReadOnlyList<Sprite> Sprites { get; } =
        [
            Sprite.Draw(Side, Side, static pen =>
            {
                // Four points with hollow sides.
                var star = Outline.Path("M22 2Q24 20 42 22Q24 24 22 42Q20 24 2 22Q20 20 22 2Z");
                pen.Fill(star, Colour.White);
                pen.Stroke(star, Colour.White, 4);
            }),
        ];
    }
}
