namespace Zerin.Engine;

/// <summary>Finds who is under the pointer and tells them.</summary>
internal sealed class PointerDispatcher(InputState input)
{
    public void Step() => _ = input;
}
