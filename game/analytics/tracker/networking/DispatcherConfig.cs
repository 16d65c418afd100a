namespace Tevra.Runtime.Networking;

public readonly record struct DispatcherConfig(string? LogEndpoint);
