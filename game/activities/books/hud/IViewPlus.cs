namespace Zerin.BookPlayer.V3;

/// <summary>A view of the book player.</summary>
public interface IViewPlus;
