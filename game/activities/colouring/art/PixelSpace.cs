namespace App.ArtActivities.Scripts;

/// <summary>The pixel under the pointer, and the grid in which it lies.</summary>
public readonly record struct PixelSpace(int X, int Y, int Width, int Height)
{
    public int GetIndexAtPosition() => X + (Y * Width);

    public int GetMaxIndex() => (Width * Height) - 1;
}
