using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Kivo.Server.Store;

/// <summary>Tokens and passwords, of which only hashes are stored.</summary>
internal static class Secrets
{
    // Somebody who guesses must not keep all processors busy.
    private static readonly SemaphoreSlim OneAtATime = new(1);

    private const int Rounds = 100_000;
    private const int SaltLength = 16;
    private const int KeyLength = 32;

    public static string NewToken() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32));

    /// <summary>For secrets that are long and random themselves.</summary>
    public static string Hash(string secret) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));

    /// <summary>For passwords that people choose: slow on purpose.</summary>
    /// <param name="password">What somebody typed.</param>
    /// <param name="like">A hash that is stored: the right password gives the same again.</param>
    public static async Task<string> HashPassword(string password, string? like = null)
    {
        var parts = like?.Split(':');
        var salt = parts is null ? RandomNumberGenerator.GetBytes(SaltLength) : Convert.FromHexString(parts[1]);
        var rounds = parts is null ? Rounds : int.Parse(parts[0], CultureInfo.InvariantCulture);
        await OneAtATime.WaitAsync();
        try
        {
            return string.Create(CultureInfo.InvariantCulture, $"{rounds}:{Convert.ToHexStringLower(salt)}:{Stretch(password, salt, rounds)}");
        }
        finally
        {
            OneAtATime.Release();
        }
    }

    public static bool AreSame(string hash, string other) =>
        CryptographicOperations.FixedTimeEquals(Encoding.ASCII.GetBytes(hash), Encoding.ASCII.GetBytes(other));

    private static string Stretch(string password, byte[] salt, int rounds) => Convert.ToHexStringLower(
        Rfc2898DeriveBytes.Pbkdf2(password, salt, rounds, HashAlgorithmName.SHA256, KeyLength));
}
