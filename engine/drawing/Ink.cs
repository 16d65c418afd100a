using System.Numerics;

namespace Zerin.Engine;

/// <summary>What a shape is filled with: one colour, or several that run into each other.</summary>
public sealed record Ink
{
    public Colour Colour { get; init; } = Colour.White;

    /// <summary>Colours of a gradient at their shares from 0 to 1; empty for one plain colour.</summary>
    public IReadOnlyList<(float At, Colour Colour)> Stops { get; init; } = [];

    public Vector2 From { get; init; }
    public Vector2 To { get; init; }

    /// <summary>Above 0 the gradient runs in a circle around <see cref="From"/>.</summary>
    public float Radius { get; init; }

    public static implicit operator Ink(Colour colour) => new() { Colour = colour };

    public static Ink Down(float top, float bottom, params ReadOnlySpan<Colour> colours) =>
        new() { From = new(0, top), To = new(0, bottom), Stops = Spread(colours) };

    public static Ink Line(Vector2 from, Vector2 to, params ReadOnlySpan<Colour> colours) =>
        new() { From = from, To = to, Stops = Spread(colours) };

    public static Ink Round(Vector2 centre, float radius, params ReadOnlySpan<Colour> colours) =>
        new() { From = centre, Radius = radius, Stops = Spread(colours) };

    private static (float At, Colour Colour)[] Spread(ReadOnlySpan<Colour> colours)
    {
        var stops = new (float, Colour)[colours.Length];
        for (var i = 0; i < colours.Length; i++)
        {
            stops[i] = (colours.Length == 1 ? 0 : i / (colours.Length - 1f), colours[i]);
        }

        return stops;
    }
}
