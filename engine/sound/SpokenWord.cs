using System.Buffers.Binary;
using System.Globalization;
using System.Text;

namespace Zerin.Engine;

/// <summary>A word of a recording and the second in which it begins.</summary>
/// <param name="Text">As it is written, with its comma or quotes. A word is what has a letter or a digit between two spaces.</param>
public readonly record struct SpokenWord(string Text, float Second)
{
    /// <summary>Recordings carry their text as the remark "title" and the beginnings of its words as "moments". Others say no words.</summary>
    public static IReadOnlyList<SpokenWord> ReadAll(ReadOnlySpan<byte> ogg) =>
        ReadRemark(ogg, "moments") is { } moments && ReadRemark(ogg, "title") is { } title
            ? [.. WordsOf(title).Zip(moments.Split(' '), static (word, at) => new SpokenWord(word, ReadSecond(at)))]
            : [];

    public static IEnumerable<string> WordsOf(string text) => text.Split(' ').Where(static word => word.Any(char.IsLetterOrDigit));

    /// <summary>Remarks stand near the beginning of an Ogg file: a length of four bytes, then "title=" and the text.</summary>
    public static string? ReadRemark(ReadOnlySpan<byte> ogg, string name)
    {
        const int HeadBytes = 8192;
        var head = ogg[..Math.Min(HeadBytes, ogg.Length)];
        var key = Encoding.UTF8.GetBytes($"{name}=");
        var at = head.IndexOf(key);
        if (at < 4)
        {
            return null;
        }

        var length = BinaryPrimitives.ReadInt32LittleEndian(head[(at - 4)..]);
        return length >= key.Length && length <= head.Length - at ? Encoding.UTF8.GetString(head.Slice(at + key.Length, length - key.Length)) : null;
    }

    internal static float ReadSecond(string moment) => float.TryParse(moment, CultureInfo.InvariantCulture, out var second) ? second : 0;
}
