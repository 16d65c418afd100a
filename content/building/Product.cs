using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;
using ContentPack.Rules;

namespace ContentPack.Building;

/// <summary>
/// One file of the pack. It is made again when its recipe, the text of everything that goes into it, has changed, or the code
/// that makes it.
/// </summary>
public sealed record Product(string Path, string Recipe, Func<byte[]> Make)
{
    /// <summary>What the code says that makes this file; nothing where the recipe is the file itself.</summary>
    internal string Code { get; init; } = Scripts.Of(Make.Method.DeclaringType);

    /// <summary>Changes with the recipe and the code.</summary>
    internal string Mark => HashOf(Code + HashOf(Recipe))[..32];

    /// <summary>There are thousands of copies: their sources are only read when they have changed.</summary>
    public static Product Copy(string path, string source) =>
        new(path, $"{System.IO.Path.GetFileName(source)} {FileMark.Of(source)}", () => ReadSource(source)) { Code = "" };

    public static Product Text(string path, string text) => new(path, text, () => Encoding.UTF8.GetBytes(text)) { Code = "" };

    /// <summary>The same product, to be made again when this type or another one of its folder changes.</summary>
    internal Product MadeBy(Type maker) => Code.Length == 0 ? this : this with { Code = Code + Scripts.Of(maker) };

    internal static string HashOf(ReadOnlySpan<byte> bytes) => Convert.ToHexString(SHA256.HashData(bytes));

    internal static string HashOf(string text) => HashOf(MemoryMarshal.AsBytes(text.AsSpan()));

    private static byte[] ReadSource(string source)
    {
        var bytes = File.ReadAllBytes(source);
        return FilesCanBeRead.IsWhatItSays(source, bytes)
            ? bytes
            : throw new SourceException(source, "", $"this is no {System.IO.Path.GetExtension(source)} file that the game can read");
    }
}
