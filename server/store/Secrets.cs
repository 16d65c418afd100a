using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Kivo.Server.Store;

/// <summary>Tokens and passwords, of which only hashes are stored.</summary>
internal static class Secrets
{
    private const int Rounds = 100_000;
    private const int SaltLength = 16;
    private const int KeyLength = 32;

    public static string NewToken() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(32));

    /// <summary>For secrets that are long and random themselves.</summary>
    public static string Hash(string secret) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));

    /// <summary>For passwords that people choose: slow on purpose.</summary>
    public static string HashPassword(string password)
    {
        var salt = RandomNumberGenerator.GetBytes(SaltLength);
        return string.Create(CultureInfo.InvariantCulture, $"{Rounds}:{Convert.ToHexStringLower(salt)}:{Stretch(password, salt, Rounds)}");
    }

    public static bool IsPassword(string password, string stored)
    {
        var parts = stored.Split(':');
        var expected = Encoding.ASCII.GetBytes(parts[2]);
        var given = Stretch(password, Convert.FromHexString(parts[1]), int.Parse(parts[0], CultureInfo.InvariantCulture));
        return CryptographicOperations.FixedTimeEquals(expected, Encoding.ASCII.GetBytes(given));
    }

    private static string Stretch(string password, byte[] salt, int rounds) => Convert.ToHexStringLower(
        Rfc2898DeriveBytes.Pbkdf2(password, salt, rounds, HashAlgorithmName.SHA256, KeyLength));
}
