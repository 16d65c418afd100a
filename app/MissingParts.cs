using System.Runtime.InteropServices;
using Zerin.Engine;

namespace Kivo.Desktop;

/// <summary>What the game can't bring along. The runtime would end it without a word.</summary>
internal static class MissingParts
{
    private const string NeedsNewerLinux = "Kivo needs a newer Linux than this one: Debian 12, Ubuntu 22.04, Mint 21, Fedora 35 or a later one.";
    private const string NeedsEncryption = "Kivo needs OpenSSL, which this computer doesn't have. Please install the package openssl, and start Kivo again.";

    // All that the runtime knows to use.
    private static readonly string[] Encryption = ["libssl.so.3", "libssl.so.1.1", "libssl.so.1.0.2", "libssl.so.1.0.0", "libssl.so.10"];

    public static string? Find() =>
        !OperatingSystem.IsLinux() ? null
        : !NativeLibrary.TryLoad("SDL3", typeof(SdlWindow).Assembly, null, out _) ? NeedsNewerLinux
        : !Encryption.Any(static name => NativeLibrary.TryLoad(name, out _)) ? NeedsEncryption
        : null;
}
