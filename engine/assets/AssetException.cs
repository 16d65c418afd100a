namespace Zerin.Engine;

/// <summary>An asset can't be had; the message is the end of a sentence that says why.</summary>
internal sealed class AssetException(string message) : Exception(message);
