/*
 * Close and Open share Convert and differ only in the Windows function whose pointer they hand
 * over. Windows allocates the result; Convert copies it into a managed array and frees it. On
 * other systems the caller gets back the same array, not a copy.
 */
using System.ComponentModel;
using System.Runtime.InteropServices;

namespace Zerin.Engine;

/// <summary>
/// Encrypts bytes so that only the same user of the same Windows can read them. Elsewhere the rights of the file
/// protect them, and they stay as they are.
/// </summary>
internal static unsafe partial class UserLock
{
    private const int NeverAsk = 1;

    public static byte[] Close(byte[] bytes) => Convert(bytes, &CryptProtectData);

    public static byte[] Open(byte[] bytes) => Convert(bytes, &CryptUnprotectData);

    private static byte[] Convert(
        byte[] bytes, delegate*<in Blob, nint, nint, nint, nint, int, out Blob, int> convert)
    {
        if (!System.OperatingSystem.IsWindows())
        {
            return bytes;
        }

        // Pinned, because the collector must not move the array while Windows reads from its
        // address.
        fixed (byte* start = bytes)
        {
            if (convert(new Blob(bytes.Length, start), 0, 0, 0, 0, NeverAsk, out var result) == 0)
            {
                // Win32Exception picks up the error code that SetLastError kept. SecretFile
                // catches IOException, so a refusal counts there like a failed read or write.
                throw new IOException("Windows refused to protect the data.", new Win32Exception());
            }

            try
            {
                return new ReadOnlySpan<byte>(result.Start, result.Length).ToArray();
            }
            finally
            {
                LocalFree((nint)result.Start);
            }
        }
    }

    [LibraryImport("crypt32", SetLastError = true)]
    private static partial int CryptProtectData(
        in Blob data, nint description, nint entropy, nint reserved, nint prompt, int flags, out Blob result);

    [LibraryImport("crypt32", SetLastError = true)]
    private static partial int CryptUnprotectData(
        in Blob data, nint description, nint entropy, nint reserved, nint prompt, int flags, out Blob result);

    [LibraryImport("kernel32")]
    private static partial nint LocalFree(nint memory);

    /// <summary>
    /// Windows reads this memory directly: the length has to come first, then the pointer.
    /// </summary>
    private readonly struct Blob(int length, byte* start)
    {
        public readonly int Length = length;
        public readonly byte* Start = start;
    }
}
