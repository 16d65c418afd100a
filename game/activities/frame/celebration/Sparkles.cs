using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Frame.Celebration;

/// <summary>Little stars that fly up where something has come out right.</summary>
public static class Sparkles
{
    private const float Side = 44;

    private static IReadOnlyList<Sprite> Own => Game.Current.Single<Shapes>().Sprites;

    /// <param name="at">Its middle in the world.</param>
    /// <param name="size">In units.</param>
    public static Node Burst(Vector3 at, Vector2 size) => new("Sparkles", Make(size)) { Position = at };

    /// <summary>For a child of something on a canvas.</summary>
    /// <param name="size">Of that thing, in pixels.</param>
    public static UiNode Burst(Vector2 size) => new("Sparkles", Make(size / Screen.PixelsPerUnit)) { Size = new(10) };

    private static Particles Make(Vector2 size) => new()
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
        TakesPointer = false,
    };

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
