using Zerin.Engine;
using Zerin.UIServices.V1.Events;

namespace Zerin.UIServices.V1.Interfaces;

/// <summary>Holds what is seen of a part of the screen.</summary>
public interface IView
{
    event EventHandler<ViewDestroyedEventArgs>? Destroyed;

    /// <summary>Null once the view is gone.</summary>
    Node? SceneNode { get; }

    void Init();
}
