namespace Kivo.Api;

/// <summary>The type of the exception that the call throws next, and the key of the endpoint that was called.</summary>
public delegate void ClientErrorEvent(Type type, string endpoint);
