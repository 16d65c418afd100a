using Zerin.Engine;
using Zerin.UIServices.V1.Events;
using Zerin.UIServices.V1.Interfaces;

namespace Zerin.UIServices.V1.Core;

public sealed class ActiveDispatcher : Component, IActive
{
    public event ActiveChangedHandler? ActiveChanged;

    // A node that ends still counts as active while it is switched off; who hears of it needs to know better.
    public new bool IsActive { get; private set; }

    protected override void OnEnable() => Tell(true);

    protected override void OnDisable() => Tell(false);

    private void Tell(bool isActive)
    {
        IsActive = isActive;
        ActiveChanged?.Invoke(this);
    }
}
