/*
 * Appends the node's name and the event to a list that the test hands in, such as "Box down".
 * Listeners that share one list thereby also show the order among their nodes.
 */
namespace Zerin.Engine.Tests;

/// <summary>Writes down every pointer event of its node.</summary>
internal class Listener(List<string> heard) : Component, IPointerDown, IPointerUp, IPointerClick, IPointerHover
{
    public void OnPointerDown(PointerEvent e) => Hear("down");

    public void OnPointerUp(PointerEvent e) => Hear("up");

    public void OnPointerClick(PointerEvent e) => Hear(e.IsDragging ? "click after drag" : "click");

    public void OnPointerEnter(PointerEvent e) => Hear("enter");

    public void OnPointerExit(PointerEvent e) => Hear("exit");

    protected void Hear(string what) => heard.Add($"{Node.Name} {what}");
}
