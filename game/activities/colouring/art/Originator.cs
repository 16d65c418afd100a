using App.Activities.Colouring.Art;

namespace App.ArtActivities.Scripts;

/// <summary>Copies the live picture and brings copies back into it.</summary>
public sealed class Originator(Pixel[] livePixels)
{
    public Memento Save(bool isBegun) => new([.. livePixels], isBegun);

    public void Restore(Memento memento) => memento.GetState().CopyTo(livePixels, 0);
}
