/*
 * Binds a controller to the life of its view: OnViewSetup subscribes to Destroyed, so
 * OnViewDestroy runs when the view ends.
 */
using Zerin.Engine;
using Zerin.TorvikIoc.Core.V1;
using Zerin.UIServices.V1.Interfaces;

namespace Zerin.UIServices.V1.Core;

public class ViewController : Component, IViewController, IDisposable
{
    /// <summary>For controllers within its view.</summary>
    [Inject]
    protected IViewFactory ViewFactory { get; private set; } = null!; // Filled by the container that makes the controller.

    public virtual void OnViewSetup(IView view) => view.Destroyed += (_, _) => OnViewDestroy();

    public virtual void OnViewDestroy() { }

    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected override void OnDestroy() => Dispose(true);

    /// <summary>
    /// May run twice, through Dispose and through OnDestroy, so an override must bear a second
    /// call.
    /// </summary>
    protected virtual void Dispose(bool isDisposing) { }
}
