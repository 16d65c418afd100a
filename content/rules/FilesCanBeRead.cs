using System.Text;
using Zerin.Engine;

namespace ContentPack.Rules;

/// <summary>A picture is a picture, a sound a sound, and none was cut off: all are read to their end.</summary>
public sealed class FilesCanBeRead : IRule
{
    private const int Beginning = 64;

    public IEnumerable<Fault> Check(FinishedPack pack) => pack.Files
        .AsParallel().AsOrdered()
        .Select(static file => (file.Name, Damage: FindDamage(file.Path)))
        .Where(static file => file.Damage is not null)
        .Select(file => new Fault(file.Name, pack.FindAddress(file.Name), file.Damage!));

    public static bool IsWhatItSays(string path, ReadOnlySpan<byte> bytes)
    {
        var text = Encoding.Latin1.GetString(bytes[..Math.Min(Beginning, bytes.Length)]);
        return Path.GetExtension(path) switch
        {
            ".png" => text.StartsWith("\u0089PNG", StringComparison.Ordinal),
            // Phones put Opus into such files, and the game can't play it.
            ".ogg" => text.StartsWith("OggS", StringComparison.Ordinal) && text.Contains("\u0001vorbis", StringComparison.Ordinal),
            ".ttf" => text.StartsWith("\0\u0001\0\0", StringComparison.Ordinal),
            ".svg" => text.TrimStart().StartsWith('<'),
            ".json" or ".film" or ".atlas" => text.TrimStart() is ['{' or '[', ..],
            _ => text.Length > 0 || Path.GetExtension(path) == ".tsv",
        };
    }

    private static string? FindDamage(string path)
    {
        var bytes = File.ReadAllBytes(path);
        return IsWhatItSays(path, bytes) ? WholeFile.FindDamage(path, bytes) : $"this is no {Path.GetExtension(path)} file";
    }
}
