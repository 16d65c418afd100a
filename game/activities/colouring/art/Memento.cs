using App.Activities.Colouring.Art;

namespace App.ArtActivities.Scripts;

/// <summary>The whole picture at one moment.</summary>
public sealed class Memento(Pixel[] pixels, bool isBegun)
{
    public bool IsBegun => isBegun;

    public Pixel[] GetState() => pixels;
}
