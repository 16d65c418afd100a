using System.Security.Cryptography;
using System.Text;

namespace Kivo.Server.Store;

/// <summary>
/// The replies of the last two minutes by the id of their call. The game sends a call again when an answer is
/// late; it must not charge a child twice. Only the caller's own id opens a kept reply, which may hold a token.
/// </summary>
internal static class Replies
{
    private const int NonceLength = 12;
    private const int TagLength = 16;
    private const int Most = 200; // No game asks for so much in that time.
    private static readonly TimeSpan Kept = TimeSpan.FromMinutes(2);

    public static byte[]? Find(Data data, string call, DateTimeOffset now)
    {
        var since = (now - Kept).ToUnixTimeMilliseconds();
        var sealedReply = data.First(
            $"SELECT reply FROM replies WHERE key = {Secrets.Hash(call)} AND answered > {since}",
            row => (byte[])row[0]);
        return sealedReply is null ? null : Open(call, sealedReply);
    }

    public static void Keep(Data data, string call, byte[] reply, DateTimeOffset now)
    {
        data.Do($"""
            DELETE FROM replies
            WHERE answered <= {(now - Kept).ToUnixTimeMilliseconds()} OR rowid <= (SELECT max(rowid) FROM replies) - {Most}
            """);
        data.Do($"""
            INSERT OR REPLACE INTO replies (key, reply, answered)
            VALUES ({Secrets.Hash(call)}, {Seal(call, reply)}, {now.ToUnixTimeMilliseconds()})
            """);
    }

    private static byte[] Seal(string call, byte[] reply)
    {
        var result = new byte[NonceLength + TagLength + reply.Length];
        var nonce = result.AsSpan(0, NonceLength);
        RandomNumberGenerator.Fill(nonce);
        using var cipher = Cipher(call);
        cipher.Encrypt(nonce, reply, result.AsSpan(NonceLength + TagLength), result.AsSpan(NonceLength, TagLength));
        return result;
    }

    private static byte[] Open(string call, byte[] kept)
    {
        var reply = new byte[kept.Length - NonceLength - TagLength];
        using var cipher = Cipher(call);
        cipher.Decrypt(
            kept.AsSpan(0, NonceLength), kept.AsSpan(NonceLength + TagLength), kept.AsSpan(NonceLength, TagLength), reply);
        return reply;
    }

    // The key of the row is a hash of the call too: another text in front keeps the two apart.
    private static AesGcm Cipher(string call) => new(SHA256.HashData(Encoding.UTF8.GetBytes("reply " + call)), TagLength);
}
