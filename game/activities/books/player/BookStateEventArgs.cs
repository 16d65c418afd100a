namespace Zerin.BookPlayer.V3;

/// <summary>Which stage it is says the event itself.</summary>
public sealed class BookStateEventArgs : EventArgs;
