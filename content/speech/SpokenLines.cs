using System.Collections.Concurrent;
using ContentPack.Building;
using ContentPack.Lessons;
using ContentPack.Stage;

namespace ContentPack.Speech;

/// <summary>
/// Everything that is said in the game. What is said everywhere, words and the lists of voices/, has addresses in the main
/// catalog; what only single activities say comes with them, from a folder that they share.
/// </summary>
public sealed class SpokenLines
{
    /// <summary>The list of what is still to be recorded, in the pack: who speaks, a tab, the text.</summary>
    public const string MissingFile = "missing-voices.tsv";

    private const string Folder = "voices";
    private const int LongestSound = 3;

    // Of an Ogg file, before the first sound.
    private const int HeadBytes = 3500;
    private const int FewestBytesASecond = 1000;

    private readonly Sources _sources;
    private readonly Recordings _recordings;
    private readonly string _silence;
    private readonly Lazy<Vocabulary> _vocabulary;
    private readonly Dictionary<(string Speaker, string Text), string> _everywhere = [];

    // Many games are made at the same time.
    private readonly ConcurrentDictionary<string, Product> _shared = [];
    private readonly ConcurrentDictionary<(string Speaker, string Text), bool> _asked = [];

    public SpokenLines(Sources sources, IEnumerable<Word> words, IEnumerable<Lesson> lessons)
    {
        (_sources, _recordings) = (sources, sources.Recordings);
        Letters = new LetterSounds(sources);
        _vocabulary = new(() => new(sources));
        _silence = sources.PathOf("speech/silence.ogg");
        Everywhere =
        [
            .. words.SelectMany(static word => new[]
            {
                new Line($"word_{word.Id}", word.Text), new Line($"sentence_{word.Id}", word.Sentence),
            }),
            .. lessons.Where(static lesson => !IsAboutLetters(lesson.Title)).Select(static lesson => new Line($"title_{lesson.Id}", lesson.Title)),
            .. sources.ReadLists<Line>("voices", static line => line.Id),
        ];
        foreach (var line in Everywhere)
        {
            _everywhere.TryAdd((line.Who, line.Text), AddressOf(line));
        }
    }

    public IReadOnlyList<Line> Everywhere { get; }

    public LetterSounds Letters { get; }

    /// <summary>All that was asked for so far, recorded or not.</summary>
    public IEnumerable<(string Speaker, string Text)> Asked =>
        _asked.Keys.OrderBy(static line => line.Speaker, StringComparer.Ordinal).ThenBy(static line => line.Text, StringComparer.Ordinal);

    /// <summary>What nobody has recorded yet. A short silence takes its place.</summary>
    public IEnumerable<(string Speaker, string Text)> Missing => Asked.Where(line => _recordings.Find(line.Speaker, line.Text) is null);

    /// <summary>The recordings that activities share.</summary>
    public IEnumerable<Product> Shared => _shared.Values;

    public static string AddressOf(Line line) => $"voice_{line.Id}";

    /// <summary>Such as "Hello, sh": read aloud, it would give the letters their names instead of their sounds.</summary>
    private static bool IsAboutLetters(string title) =>
        title.StartsWith("Hello, ", StringComparison.Ordinal) &&
        title.Split(' ')[1..].All(static word => word is "and" or "silent" || word.Length <= LongestSound);

    /// <summary>Words of new lines that are misspelt, or that the voice has still to learn.</summary>
    public IEnumerable<SourceException> FindUnknownWords() =>
        _vocabulary.Value.FindMistakes(Missing.Select(static line => line.Text).Where(static text => !text.StartsWith('/')));

    /// <summary>No "h" is heard in "fish". Of a word that the voice hasn't learned yet, nobody knows.</summary>
    public bool IsHeardIn(string letters, string word) => _vocabulary.Value.Find(word) is not { } sounds || Letters.SignsOf(letters).Any(sounds.Contains);

    /// <summary>No "s" is heard at the beginning of "ship".</summary>
    public bool IsHeardFirst(string letters, string word)
    {
        if (_vocabulary.Value.Find(word) is not { } signs)
        {
            return true; // Nobody knows.
        }

        var sounds = string.Concat(signs.Split('ˈ', 'ˌ')); // These tell which syllable is loud.
        return Letters.SignsOf(letters.ToLowerInvariant()).Any(first => sounds.StartsWith(first, StringComparison.Ordinal));
    }

    public string? FindEverywhere(string speaker, string text) => _everywhere.GetValueOrDefault((speaker, text));

    /// <summary>The address under which a word or another named thing is heard alone.</summary>
    public string? NameOf(string thing) =>
        Everywhere.FirstOrDefault(line => line.Id == $"word_{thing}" || line.Id == $"name_{thing}") is { } line ? AddressOf(line) : null;

    public bool IsRecorded(string speaker, string text) => _recordings.Find(speaker, text) is not null;

    /// <summary>The recording in the sources, or a silence.</summary>
    public string FileOf(string speaker, string text)
    {
        _asked.TryAdd((speaker, text), true);
        if (_recordings.Find(speaker, text) is not { } file)
        {
            return _silence;
        }

        if (Known<bool>.Of(file, IsSilent))
        {
            var rule = $"nothing is heard where {speaker} says \"{text}\"; delete this file and run content/tools/record-voices";
            throw new SourceException($"content/{Path.GetRelativePath(_sources.Folder, file)}", "", rule);
        }

        return file;
    }

    /// <summary>Silence takes a tenth of the room of a quiet voice.</summary>
    private static bool IsSilent(string file) => (File.ReadAllBytes(file).Length - HeadBytes) / OggLength.SecondsOf(file) < FewestBytesASecond;

    /// <summary>The recording's name below the folder of all activities.</summary>
    public string Share(string speaker, string text)
    {
        var file = FileOf(speaker, text);
        var name = file == _silence ? $"{Folder}/silence.ogg" : $"{Folder}/{speaker}/{Path.GetFileName(file)}";
        _shared.GetOrAdd(name, name => Product.Copy($"{Activities.ActivityFile.Folder}/{name}", file));
        return name;
    }
}
