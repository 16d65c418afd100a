using System.Text;

namespace ContentPack.Rules;

/// <summary>A picture is a picture, a sound a sound: files that were cut off, or hold something else, begin otherwise.</summary>
public sealed class FilesCanBeRead : IRule
{
    private const int Beginning = 16;

    public IEnumerable<Fault> Check(FinishedPack pack) => pack.Files
        .AsParallel().AsOrdered()
        .Where(static file => !IsWhatItSays(file.Path, ReadBeginning(file.Path)))
        .Select(static file => new Fault(file.Name, "", $"this is no {Path.GetExtension(file.Name)} file; build the lessons again"));

    public static bool IsWhatItSays(string path, ReadOnlySpan<byte> bytes)
    {
        var text = Encoding.Latin1.GetString(bytes[..Math.Min(Beginning, bytes.Length)]);
        return Path.GetExtension(path) switch
        {
            ".png" => text.StartsWith("\u0089PNG", StringComparison.Ordinal),
            ".ogg" => text.StartsWith("OggS", StringComparison.Ordinal),
            ".ttf" => text.StartsWith("\0\u0001\0\0", StringComparison.Ordinal),
            ".svg" => text.TrimStart().StartsWith('<'),
            ".json" or ".film" => text.TrimStart() is ['{' or '[', ..],
            _ => text.Length > 0 || Path.GetExtension(path) == ".tsv",
        };
    }

    private static byte[] ReadBeginning(string path)
    {
        using var file = File.OpenRead(path);
        var start = new byte[Beginning];
        return start[..file.ReadAtLeast(start, Beginning, throwOnEndOfStream: false)];
    }
}
