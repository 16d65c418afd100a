namespace Zerin.BookPlayer.V3.Interfaces;

/// <summary>Where on the book a tap fell.</summary>
public enum Location
{
    Left = 0,
    Right = 1,
    Center = 2,
}
