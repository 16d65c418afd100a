/*
 * Lets others hear that its node has ended. IsDestroyed is set before Destroyed is raised, so
 * listeners already read true; the event's arguments are null.
 */
using Zerin.Engine;
using Zerin.UIServices.V1.Events;
using Zerin.UIServices.V1.Interfaces;

namespace Zerin.UIServices.V1.Core;

public sealed class DestructableDispatcher : Component, IDestructable
{
    public event EventHandler<ViewDestroyedEventArgs?>? Destroyed;

    public bool IsDestroyed { get; private set; }

    protected override void OnDestroy()
    {
        IsDestroyed = true;
        Destroyed?.Invoke(this, null);
    }
}
