using System.Runtime.InteropServices;

namespace Kivo.Desktop;

/// <summary>What the game can't bring along. The runtime would end it without a word.</summary>
internal static class MissingParts
{
    // All that the runtime knows to use.
    private static readonly string[] Encryption = ["libssl.so.3", "libssl.so.1.1", "libssl.so.1.0.2", "libssl.so.1.0.0", "libssl.so.10"];

    public static string? Find() => !OperatingSystem.IsLinux() || Encryption.Any(static name => NativeLibrary.TryLoad(name, out _))
        ? null
        : "Kivo needs OpenSSL, which this computer doesn't have. Please install the package openssl, and start Kivo again.";
}
