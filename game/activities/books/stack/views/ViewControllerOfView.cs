/*
 * Gives a controller its view as T; a view of another type makes the cast in OnViewSetup throw.
 */
using Zerin.UIServices.V1.Interfaces;

namespace Zerin.UIServices.V1.Core;

public class ViewController<T> : ViewController where T : class
{
    protected T View { get; private set; } = null!; // Given before anything else happens.

    public override void OnViewSetup(IView view)
    {
        base.OnViewSetup(view);
        View = (T)view;
    }
}
