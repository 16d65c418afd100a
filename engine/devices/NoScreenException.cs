namespace Zerin.Engine;

/// <summary>The window has nowhere to open.</summary>
public sealed class NoScreenException(string reason) : Exception($"No window can be opened: {reason}. Is there a screen?");
