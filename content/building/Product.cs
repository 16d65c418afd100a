using System.Security.Cryptography;
using System.Text;

namespace ContentPack.Building;

/// <summary>One file of the pack. It is made again when its recipe, the text of everything that goes into it, has changed.</summary>
public sealed record Product(string Path, string Recipe, Func<byte[]> Make)
{
    /// <summary>Takes many seconds, so it is begun first.</summary>
    public bool IsSlow { get; init; }

    public static Product Copy(string path, string source)
    {
        var bytes = File.ReadAllBytes(source);
        return new Product(path, Convert.ToHexString(SHA256.HashData(bytes)), () => bytes);
    }

    public static Product Text(string path, string text) => new(path, text, () => Encoding.UTF8.GetBytes(text));
}
