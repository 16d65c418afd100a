using System.Security.Cryptography;
using System.Text;

namespace ContentPack.Building;

/// <summary>
/// One file of the pack. It is made again when its recipe, the text of everything that goes into it, has changed, or the code
/// that makes it.
/// </summary>
public sealed record Product(string Path, string Recipe, Func<byte[]> Make)
{
    /// <summary>
    /// For what takes many seconds and is therefore begun first: the files that went into it, known once it is made. Its
    /// recipe has to name the code too, as other changes of the builder don't count.
    /// </summary>
    public Func<IEnumerable<string>>? Ingredients { get; init; }

    /// <summary>What the code says that makes this file; nothing where the recipe is the file itself.</summary>
    internal string Code { get; init; } = Scripts.Of(Make.Method.DeclaringType);

    public static Product Copy(string path, string source)
    {
        using var file = File.OpenRead(source);
        return new Product(path, Convert.ToHexString(SHA256.HashData(file)), () => File.ReadAllBytes(source)) { Code = "" };
    }

    public static Product Text(string path, string text) => new(path, text, () => Encoding.UTF8.GetBytes(text)) { Code = "" };

    /// <summary>The same product, to be made again when this type or another one of its folder changes.</summary>
    internal Product MadeBy(Type maker) => Code.Length == 0 ? this : this with { Code = Code + Scripts.Of(maker) };

    internal static string HashOf(ReadOnlySpan<byte> bytes) => Convert.ToHexString(SHA256.HashData(bytes));
}
