using System.Collections.Concurrent;
using ContentPack.Building;
using ContentPack.Reading;

namespace ContentPack.Lessons;

/// <summary>The drawings of pictures/sentences, each called after what is read or asked: "The map is in the van." is seen as the-map-is-in-the-van.</summary>
public sealed class SentencePictures(Sources sources)
{
    private const string Folder = "sentences";

    private readonly HashSet<string> _drawn =
        [.. sources.FilesOf($"pictures/{Folder}", "*.svg").Select(static file => Path.GetFileNameWithoutExtension(file))];

    // Many games are made at the same time.
    private readonly ConcurrentDictionary<string, string> _texts = [];

    /// <returns>The drawing's name; null where the text has none.</returns>
    public string? Find(string text)
    {
        var name = string.Concat(text.ToLowerInvariant().Where(static letter => char.IsAsciiLetterOrDigit(letter) || letter == ' ')).Replace(' ', '-');
        _texts.TryAdd(name, text);
        return _drawn.Contains(name) ? name : null;
    }

    public string Draw(string name) => sources.Emoji.DrawingOf($"{Folder}/{name}", $"content/pictures/{Folder}", name);

    /// <summary>Once all games are made: whoever rewrites a sentence would lose its drawing without a word.</summary>
    /// <exception cref="SourceException">A drawing shows what no game says.</exception>
    public void CheckAllAreSeen()
    {
        if (_drawn.Order(StringComparer.Ordinal).FirstOrDefault(name => !_texts.ContainsKey(name)) is { } forgotten)
        {
            var nearest = Spelling.FindNearest(forgotten, _texts.Keys);
            var rule = $"no game shows this sentence any more; the nearest is \"{_texts[nearest]}\", whose drawing is called {nearest}.svg";
            throw new SourceException($"content/pictures/{Folder}/{forgotten}.svg", "", rule);
        }
    }
}
