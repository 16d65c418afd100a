using App.Activities.Colouring.Art;

namespace App.ArtActivities.Scripts;

/// <summary>Clears the faint rest of a line's soft edge, which would keep paint away from the line.</summary>
public sealed class AlphaAsBlack(byte alphaThreshold) : IPixelProcessor
{
    public void ProcessPixels(Pixel[] pixels)
    {
        for (var i = 0; i < pixels.Length; i++)
        {
            if (pixels[i].A < alphaThreshold)
            {
                pixels[i] = default;
            }
        }
    }
}
