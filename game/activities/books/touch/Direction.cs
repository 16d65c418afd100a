namespace Zerin.BookPlayer.V3.Interfaces;

/// <summary>Which way the pages go: a finger that moves to the left turns on.</summary>
public enum Direction
{
    Right = 0,
    Left = 1,
    Tap = 2,
}
