/*
 * Adds the start, course and end of a drag to what Listener writes down.
 */
namespace Zerin.Engine.Tests;

internal sealed class DragListener(List<string> heard) : Listener(heard), IPointerDrag
{
    public void OnBeginDrag(PointerEvent e) => Hear("begin drag");

    public void OnDrag(PointerEvent e) => Hear("drag");

    public void OnEndDrag(PointerEvent e) => Hear("end drag");
}
