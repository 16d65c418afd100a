using Zerin.UIServices.V1.Events;

namespace Zerin.UIServices.V1.Interfaces;

/// <summary>Tells when a thing appears and when it is hidden, with or without what it hangs on.</summary>
public interface IActive
{
    event ActiveChangedHandler? ActiveChanged;

    bool IsActive { get; }
}
