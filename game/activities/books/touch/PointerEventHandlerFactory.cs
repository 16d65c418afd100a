/*
 * Creates handlers by adding a PointerEventHandler component to the given node.
 */
using Zerin.Engine;

namespace Zerin.BookPlayer.V3.Common;

public sealed class PointerEventHandlerFactory : IPointerEventHandlerFactory
{
    public IPointerEventHandler Create(Node node) => node.Add<PointerEventHandler>();
}
