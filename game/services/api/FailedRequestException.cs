namespace Kivo.Api;

/// <summary>All attempts of one call failed.</summary>
public class FailedRequestException(string message, Exception? inner = null) : Exception(message, inner);
