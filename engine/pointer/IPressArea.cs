namespace Zerin.Engine;

/// <summary>An area whose content answers presses, and which may take a drag over from it.</summary>
internal interface IPressArea
{
    void OnPressInside();

    /// <param name="e">How far the finger has come.</param>
    /// <param name="isFromPiece">It pressed something that can be dragged itself.</param>
    bool WantsDrag(PointerEvent e, bool isFromPiece);
}
