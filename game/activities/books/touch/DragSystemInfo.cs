namespace Zerin.BookPlayer.V3.Interfaces;

public sealed class DragSystemInfo
{
    public bool IsDragging { get; set; }

    /// <summary>It went far enough to turn a page.</summary>
    public bool IsValidSwipe { get; set; }

    public Direction Direction { get; set; }

    /// <summary>How much of the way from one edge of the book to the other the finger has gone.</summary>
    public float Share { get; set; }
}
