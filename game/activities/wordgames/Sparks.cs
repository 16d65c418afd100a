using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.WordGames;

/// <summary>What flies when something was caught: stars, or the drops of a bubble. Each goes by itself.</summary>
internal static class Sparks
{
    private static Shapes Own => Game.Current.Single<Shapes>();

    /// <summary>For a canvas.</summary>
    public static UiNode Stars(Vector2 at) => new("Sparks", new Particles
    {
        Sprites = Own.Stars,
        Colours = Palette.Confetti,
        Count = 18,
        LifeSeconds = 0.8f,
        Area = new(1.2f, 0.8f),
        Speed = new(3, 7),
        Spread = 80,
        Gravity = 12,
        Scale = new(0.5f, 1.1f),
        TakesPointer = false,
    })
    { At = at, Size = new(10) };

    /// <summary>For the world.</summary>
    public static Node Drops(Vector3 at, IReadOnlyList<Colour> colours) => new("Drops", new Particles
    {
        Sprites = Own.Drops,
        Colours = colours,
        Count = 16,
        LifeSeconds = 0.55f,
        Area = new(1.1f),
        Speed = new(2.5f, 6),
        Gravity = 9,
        Scale = new(0.35f, 1),
        SortingLayer = Layers.Foreground,
    })
    { Position = at };

    private sealed class Shapes
    {
        public IReadOnlyList<Sprite> Stars { get; } =
        [
            Sprite.Draw(48, 48, static pen =>
            {
                var star = Outline.Path("M24 5L29.500 17L42 18.500L32.500 27L35 40L24 33L13 40L15.500 27L6 18.500L18.500 17Z");
                pen.Fill(star, Colour.White);
                pen.Stroke(star, Colour.White, 5);
            }),
            Sprite.Draw(20, 20, static pen => pen.Fill(Outline.Circle(new(10), 10), Colour.White)),
        ];

        public IReadOnlyList<Sprite> Drops { get; } =
        [
            Sprite.Draw(30, 30, static pen =>
            {
                pen.Fill(Outline.Circle(new(15), 13), Colour.White.WithAlpha(0.75f));
                pen.Fill(Outline.Circle(new(11, 10), 4), Colour.White);
            }),
        ];
    }
}
