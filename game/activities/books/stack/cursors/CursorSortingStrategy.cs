using Zerin.Engine;
using Zerin.UIServices.V1.Interfaces;

namespace Zerin.UIServices.V1.Core;

public sealed class CursorSortingStrategy : ICursorSortingStrategy
{
    public IEnumerable<PointerHit> Sort(IEnumerable<PointerHit> hits) =>
        hits.OrderByDescending(static hit => hit.SortingOrder).ThenByDescending(static hit => hit.Depth);
}
