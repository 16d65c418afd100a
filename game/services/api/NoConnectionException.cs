namespace Kivo.Api;

/// <summary>A critical call failed because nothing can be reached.</summary>
public class NoConnectionException(string message, Exception? inner = null) : Exception(message, inner);
