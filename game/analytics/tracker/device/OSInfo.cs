namespace Tevra.Runtime.Device;

public readonly record struct OSInfo(string OSName, string OSVersion);
