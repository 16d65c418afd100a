using System.Numerics;

namespace App.Puzzles.Scripts.Gameplay;

/// <summary>One piece. A value in its board's array, where it is changed in place.</summary>
public record struct PieceData
{
    /// <summary>Its place in the board's array, counted from 1. Pictures and sounds are found by it.</summary>
    public int Id { get; set; }

    /// <summary>
    /// First as the content says: pixels from the board's upper left corner, or column and row. Then the upper left
    /// corner in the world. At last the point of the screen where the piece belongs.
    /// </summary>
    public Vector2 Coordinates { get; set; }

    public string ImagePath { get; set; }

    /// <summary>What the piece says; may be empty.</summary>
    public string? AudioPath { get; set; }

    /// <summary>It lies in its place.</summary>
    public bool Locked { get; set; }
}
