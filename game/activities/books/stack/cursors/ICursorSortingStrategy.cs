using Zerin.Engine;

namespace Zerin.UIServices.V1.Interfaces;

/// <summary>Decides which of the things below the pointer it shows. The first one does.</summary>
public interface ICursorSortingStrategy
{
    IEnumerable<PointerHit> Sort(IEnumerable<PointerHit> hits);
}
