namespace Zerin.Engine;

/// <summary>An area whose content answers presses, and which may take a drag over from it.</summary>
internal interface IPressArea
{
    void OnPressInside();

    bool WantsDrag(PointerEvent e);
}
