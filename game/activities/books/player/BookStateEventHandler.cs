namespace Zerin.BookPlayer.V3;

public delegate void BookStateEventHandler(object? sender, BookStateEventArgs args);
