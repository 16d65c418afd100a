namespace Zerin.BookPlayer.V3.Interfaces;

/// <summary>Lets the child choose how to read.</summary>
public interface IBookModeSelector;
