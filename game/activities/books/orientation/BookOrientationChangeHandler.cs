namespace Zerin.BookPlayer.V3;

public delegate void BookOrientationChangeHandler(object? sender, BookOrientationArgs args);
