using System.Text;

namespace ContentPack.Speech;

/// <summary>
/// Finds recordings by who speaks and what is said. Everybody has a folder of their name in voices/. Each file carries its text
/// as the remark "title", so files may be called as one likes.
/// </summary>
public sealed class Recordings
{
    public const string Narrator = "narrator";

    private const int HeadBytes = 8192;

    private readonly Dictionary<(string Speaker, string Text), string> _files = [];

    public Recordings(string folder)
    {
        var files = Directory.EnumerateFiles(folder, "*.ogg", SearchOption.AllDirectories).Order(StringComparer.Ordinal).ToArray();
        foreach (var (file, text) in files.AsParallel().AsOrdered().Select(static file => (file, ReadText(file))))
        {
            _files.TryAdd((Path.GetRelativePath(folder, Path.GetDirectoryName(file)!), text), file); // Every file lies in a folder.
        }
    }

    public string? Find(string speaker, string text) => _files.GetValueOrDefault((speaker, text));

    /// <summary>The remark stands near the beginning of the file: a length of four bytes, then "title=" and the text.</summary>
    private static string ReadText(string file)
    {
        using var stream = File.OpenRead(file);
        var head = new byte[HeadBytes];
        var bytes = head.AsSpan(0, stream.ReadAtLeast(head, HeadBytes, throwOnEndOfStream: false));
        var at = Math.Max(bytes.IndexOf("title="u8), bytes.IndexOf("TITLE="u8));
        if (at < 4)
        {
            return "";
        }

        var length = BitConverter.ToInt32(bytes[(at - 4)..at]);
        return length > 6 && at + length <= bytes.Length ? Encoding.UTF8.GetString(bytes.Slice(at + 6, length - 6)) : "";
    }
}
