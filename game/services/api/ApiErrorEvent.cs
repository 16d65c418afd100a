namespace Kivo.Api;

/// <summary>The server's code and message, and the key of the endpoint that was called.</summary>
public delegate void ApiErrorEvent(int errorCode, string errorMessage, string endpoint);
