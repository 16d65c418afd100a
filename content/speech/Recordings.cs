using ContentPack.Building;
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
        var files = Directory.GetFiles(folder, "*.ogg", SearchOption.AllDirectories);
        Array.Sort(files, StringComparer.Ordinal);
        var texts = new string[files.Length];
        Parallel.For(0, files.Length, i => texts[i] = Known<string>.Of(files[i], ReadText));
        foreach (var (file, text) in files.Zip(texts))
        {
            _files.TryAdd((Path.GetRelativePath(folder, Path.GetDirectoryName(file)!), text), file); // Every file lies in a folder.
        }
    }

    public IEnumerable<KeyValuePair<(string Speaker, string Text), string>> All => _files;

    public string? Find(string speaker, string text) => _files.GetValueOrDefault((speaker, text));

    private static string ReadText(string file)
    {
        using var handle = File.OpenHandle(file);
        Span<byte> head = stackalloc byte[HeadBytes];
        return SpokenWord.ReadRemark(head[..RandomAccess.Read(handle, head, 0)], "title") ?? "";
    }
}
