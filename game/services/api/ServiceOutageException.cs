namespace Kivo.Api;

/// <summary>A critical call failed although its server can be reached.</summary>
public class ServiceOutageException(string message, Exception? inner = null) : Exception(message, inner);
