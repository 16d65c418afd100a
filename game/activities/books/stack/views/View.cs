/*
 * Ties a view to its node: Destroyed is raised when the component ends, and SceneNode gives null
 * once it isn't alive.
 */
using Zerin.Engine;
using Zerin.UIServices.V1.Events;
using Zerin.UIServices.V1.Interfaces;

namespace Zerin.UIServices.V1.Core;

public class View : Component, IView
{
    public event EventHandler<ViewDestroyedEventArgs>? Destroyed;

    public Node? SceneNode => IsAlive ? Node : null;

    /// <summary>Its parts are there.</summary>
    public virtual void Init() { }

    protected override void OnDestroy() => Destroyed?.Invoke(this, new());
}
