/*
 * Lets views get a pointer handler for a node through an interface.
 */
using Zerin.Engine;

namespace Zerin.BookPlayer.V3.Common;

public interface IPointerEventHandlerFactory
{
    IPointerEventHandler Create(Node node);
}
