using System.Numerics;

namespace App.Hamster.Core;

/// <summary>A place on the board, from the lower left corner.</summary>
public readonly record struct Cell(int X, int Y)
{
    public static readonly Cell Nowhere = new(-100, -100);

    public Vector2 Centre => new(X + 0.5f, Y + 0.5f);
}
