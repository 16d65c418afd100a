using Zerin.Engine;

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

    public IEnumerable<KeyValuePair<(string Speaker, string Text), string>> All => _files;

    public string? Find(string speaker, string text) => _files.GetValueOrDefault((speaker, text));

    private static string ReadText(string file)
    {
        using var stream = File.OpenRead(file);
        var head = new byte[HeadBytes];
        return SpokenWord.ReadRemark(head.AsSpan(0, stream.ReadAtLeast(head, HeadBytes, throwOnEndOfStream: false)), "title") ?? "";
    }
}
