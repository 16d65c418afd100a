using Zerin.UIServices.V1.Events;

namespace Zerin.UIServices.V1.Interfaces;

/// <summary>Tells of the end of a thing that knows nothing of those who hold it.</summary>
public interface IDestructable
{
    event EventHandler<ViewDestroyedEventArgs?>? Destroyed;

    bool IsDestroyed { get; }
}
