using ContentPack.Games.WordGames;

namespace ContentPack.Lessons;

/// <summary>
/// What must not be offered against each other, as both could be right: pictures that look alike, show each other's thing or have
/// the color that is asked for, and words that sound alike. Most is worked out; words/alike.yaml has the rest.
/// </summary>
public sealed class Alike
{
    private readonly HashSet<(Word, Word)> _pictures;
    private readonly HashSet<(Word, Word)> _sounds;
    private readonly Dictionary<Word, IReadOnlySet<string>> _colours;
    private readonly Dictionary<Word, string[]> _names;
    private readonly Dictionary<Word, string[]> _seen;
    private readonly IReadOnlyList<Word> _everywhere;

    private readonly Sources _sources;

    internal Alike(Course course)
    {
        _sources = course.Sources;
        var (words, list) = (course.AllWords, course.Read<List>("words/alike.yaml"));
        _everywhere = list.Everywhere;
        _colours = words.AsParallel().ToDictionary(static word => word, word => PictureColours.In(DrawingOf(word)));
        _sounds = BothWays(InLines(list.Sounds).Concat(Pairs(words, static (word, other) => WordSounds.AreAlike(word.Text, other.Text))));
        var looks = BothWays(InLines(list.Pictures).Concat(Pairs(words, static (word, other) => word.AlsoSaid?.Contains(other.Text) == true)));
        _pictures = BothWays(looks.Concat(Pairs(words, (word, other) => _colours[other].Contains(word.Text))));
        _names = words.ToDictionary(static word => word, word => (string[])
        [
            .. words.Where(other => other == word || looks.Contains((word, other))).SelectMany(static other => (other.AlsoSaid ?? []).Prepend(other.Text)),
            .. list.Names.Where(names => names.Word == word).SelectMany(static names => names.Others),
        ]);
        _seen = words.ToDictionary(static word => word, word => (string[])
        [
            .. _names[word],
            .. list.Seen.Where(seen => seen.Word == word).SelectMany(static seen => seen.Others),
            .. list.Kinds.Where(kind => kind.Category == word.Category).SelectMany(static kind => kind.Names),
            .. PictureColours.Of(DrawingOf(word)),
        ]);
    }

    internal string DrawingOf(Word word) => _sources.Emoji.DrawingOf(word.Picture, $"{word.Place}", $"'{word.Picture}'");

    /// <summary>Whoever hears it could take any mole: all of them hold pictures, and wear hats.</summary>
    public bool IsEverywhere(Word word) => _everywhere.Contains(word);

    public bool ArePictures(Word one, Word other) => _pictures.Contains((one, other));

    public bool AreSounds(Word one, Word other) => _sounds.Contains((one, other));

    /// <summary>Whoever hears one of them can't rightly take the other.</summary>
    public bool CanBeToldApart(Word one, Word other) => !ArePictures(one, other) && !AreSounds(one, other);

    /// <param name="what">A color or a thing.</param>
    public bool IsSeen(string what, Word word) => _colours[word].Contains(what) || _seen[word].Contains(what);

    /// <summary>Whether a child could rightly say that it sees the thing there.</summary>
    public bool IsThere(Word thing, Word picture) => thing == picture || ArePictures(thing, picture) || IsSeen(thing.Text, picture);

    /// <summary>All that a child could take its picture for, and say.</summary>
    public IReadOnlyList<string> NamesOf(Word word) => _names[word];

    /// <summary>
    /// Who hears the sound could take it: for one of its names, for what everybody of its kind is called, for what is seen
    /// in it, or for its color: where a color is among the answers, for each that it has.
    /// </summary>
    public bool MayBegin(Beginning sound, Word word) =>
        _seen[word].Any(sound.MayBegin) || (sound.Words.Any(static right => PictureColours.Names.Contains(right.Text)) && _colours[word].Any(sound.MayBegin));

    /// <summary>Finds a wrong picture for which a text may be true as well: it looks like the right one, or has all colors that the text tells it by.</summary>
    public Word? FindTrue(string text, Word right, IEnumerable<Word> wrong)
    {
        var colours = right.IsNamedIn(text) ? [] : Told.ColoursIn(text, right).ToArray();
        return wrong.FirstOrDefault(word => ArePictures(word, right) || IsToldBy(word));

        // "It isn't a frog" says enough.
        bool IsToldBy(Word word) => colours.Length > 0 && !word.IsNamedIn(text) && colours.All(_colours[word].Contains);
    }

    /// <summary>The first of a line is meant with all others of it.</summary>
    private static IEnumerable<(Word, Word)> InLines(IEnumerable<IReadOnlyList<Word>> lines) =>
        lines.SelectMany(static line => line.Skip(1).Select(other => (line[0], other)));

    private static IEnumerable<(Word, Word)> Pairs(IReadOnlyCollection<Word> words, Func<Word, Word, bool> areAlike) =>
        words.AsParallel().SelectMany(word => words.Where(other => other != word && areAlike(word, other)), static (word, other) => (word, other));

    private static HashSet<(Word, Word)> BothWays(IEnumerable<(Word One, Word Other)> pairs) =>
        [.. pairs.SelectMany(static pair => new[] { pair, (pair.Other, pair.One) })];

    private sealed record List(
        IReadOnlyList<IReadOnlyList<Word>> Pictures,
        IReadOnlyList<Word> Everywhere,
        IReadOnlyList<IReadOnlyList<Word>> Sounds,
        IReadOnlyList<OtherNames> Names,
        IReadOnlyList<Kind> Kinds,
        IReadOnlyList<OtherNames> Seen);

    private sealed record OtherNames(Word Word, IReadOnlyList<string> Others);

    private sealed record Kind(string Category, IReadOnlyList<string> Names);
}
