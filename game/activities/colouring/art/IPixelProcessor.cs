/*
 * ProcessPixels returns nothing, so changes have to be written into the given array.
 */
using App.Activities.Colouring.Art;

namespace App.ArtActivities.Scripts;

public interface IPixelProcessor
{
    void ProcessPixels(Pixel[] pixels);
}
