using System.Collections;
using System.Collections.Concurrent;
using ContentPack.Building;
using ContentPack.Reading;
using ContentPack.Speech;
using ContentPack.Stage;
using YamlDotNet.RepresentationModel;

namespace ContentPack.Lessons;

/// <summary>All worlds in the order of the way, with their words and games.</summary>
public sealed class Course
{
    private const string File = "course.yaml";

    private readonly Dictionary<Type, IDictionary> _names;
    private readonly Dictionary<string, Word> _words = [];
    private readonly Dictionary<string, World> _worlds = [];
    private readonly Dictionary<Word, World> _worldOfWord = [];
    private readonly Dictionary<Game, int> _places;
    private readonly ConcurrentDictionary<string, object> _read = [];

    private Course(Sources sources)
    {
        Sources = sources;
        _names = new() { [typeof(Word)] = _words, [typeof(World)] = _worlds };
        foreach (var list in sources.FilesOf("words", "*.txt"))
        {
            var file = Path.GetRelativePath(sources.Folder, list);
            AddWords(ReadWords(new YamlScalarNode(System.IO.File.ReadAllText(list)), new Place(file, "", 1)));
        }

        // Lessons name each other's words, so all words come first.
        var files = sources.FilesOf("worlds", "*.yaml")
            .ToDictionary(static file => Path.GetFileNameWithoutExtension(file), file => Parse($"worlds/{Path.GetFileName(file)}"));
        var words = files.ToDictionary(static file => file.Key, file => TakeWords(file.Key, file.Value));
        var way = ReadWay(files.Keys);
        ReadWorlds(way, files, words);
        (Locale, Ending) = (way.Locale, way.Ending);
        Levels = [.. way.Levels.Select(level => level with { Worlds = [.. level.Worlds.Select(world => _worlds[world.Id])] })];
        Alike = new Alike(this);
        Shown = new Shown(this);
        Told = new Told(this);
        Numbers = new Numbers(sources);
        Speech = new SpokenLines(sources, AllWords, Worlds.SelectMany(static world => world.Lessons));
        CourseCheck.Check(this);
        Films = new FilmStock(this);
        Sentences = new SentencePictures(sources);
        Recall = new Recall(this);
        WrongAnswers = new WrongAnswers(this);
        Games = [.. Worlds.SelectMany(world => world.Lessons.SelectMany(lesson => GamesOf(world, lesson)))];
        _places = Games.Select(static (game, index) => (game, index)).ToDictionary(static place => place.game, static place => place.index);
        Friends = new Friends(this);
        Returns = new Returns(this);
    }

    public Sources Sources { get; }

    public string Locale { get; }

    /// <summary>The script of the film that comes after everything.</summary>
    public string? Ending { get; }

    public IReadOnlyList<Level> Levels { get; }

    public IEnumerable<World> Worlds => _worlds.Values;

    /// <summary>Also those whose maker doesn't exist yet, in the order in which a child meets them.</summary>
    public IReadOnlyList<Game> Games { get; }

    /// <summary>Those of the worlds and of the lists in words/.</summary>
    public IReadOnlyCollection<Word> AllWords => _words.Values;

    public Recall Recall { get; }

    public Friends Friends { get; }

    public Returns Returns { get; }

    public WrongAnswers WrongAnswers { get; }

    public Alike Alike { get; }

    public Shown Shown { get; }

    public Told Told { get; }

    internal Numbers Numbers { get; }

    public SpokenLines Speech { get; }

    public SentencePictures Sentences { get; }

    internal FilmStock Films { get; }

    /// <summary>What may be a slip, or meant so: whoever wrote it is asked at the end, and nothing stops.</summary>
    public ConcurrentBag<SourceException> Doubts { get; } = [];

    /// <exception cref="SourceException">A source holds a mistake.</exception>
    public static Course Read(Sources sources) => new(sources);

    public Word? FindWord(string id) => _words.GetValueOrDefault(id);

    /// <summary>In which a word of the course is new.</summary>
    public World WorldOf(Word word) => _worldOfWord[word];

    /// <summary>A YAML source of a maker's own, in which words and worlds can be named by their ids.</summary>
    public T Read<T>(string file) where T : notnull => (T)_read.GetOrAdd(file, file => new EntryReader(file, _names).Read<T>(Parse(file)));

    internal int PlaceOf(Game game) => _places[game];

    internal Difficulty DifficultyOf(Game game) => new(PlaceOf(game) / (double)Math.Max(1, Games.Count - 1));

    /// <summary>Neighbours on the path show different words: where both have none of their own, every other word is for one of them.</summary>
    internal Word ThumbnailOf(Game game)
    {
        var (place, words) = (_places[game], game.World.Words);
        var neighbours = new[] { place - 1, place + 1 }.Select(Games.ElementAtOrDefault).OfType<Game>().ToArray();
        var everyOther = Enumerable.Range(place, words.Count).Select(number => number % words.Count).Where(number => number % 2 == place % 2);
        return everyOther.Select(number => words[number]).FirstOrDefault(word => !IsShownElsewhere(word)) ?? words[place % words.Count];

        bool IsShownElsewhere(Word word) =>
            word == game.World.Song?.Cover || word == game.World.Book?.Cover || neighbours.Any(other => other.Names(word));
    }

    private YamlMappingNode Parse(string file) => EntryReader.Parse(file, System.IO.File.ReadAllText(Sources.PathOf(file)));

    /// <summary>It names worlds that aren't read yet, so others stand for them, which have nothing but their ids.</summary>
    private Way ReadWay(IEnumerable<string> worlds)
    {
        var named = worlds.ToDictionary(static id => id, static id => new World("", []) { Id = id });
        return new EntryReader(File, new Dictionary<Type, IDictionary> { [typeof(World)] = named }).Read<Way>(Parse(File));
    }

    private void ReadWorlds(Way way, Dictionary<string, YamlMappingNode> files, Dictionary<string, IReadOnlyList<Word>> words)
    {
        var turn = 0;
        foreach (var id in way.Levels.SelectMany(static level => level.Worlds).Select(static world => world.Id))
        {
            var entry = new EntryReader($"worlds/{id}.yaml", _names).Read<World>(files[id]);
            turn += Returns.AreExpectedIn(entry.Lessons.Sum(static lesson => lesson.Games.Count)) ? 1 : 0;
            var world = entry with { Id = id, Number = _worlds.Count + 1, Turn = turn, Words = words[id] };
            if (!_worlds.TryAdd(id, world))
            {
                throw new SourceException($"content/{File}", $"\"{id}\"", "this world stands there twice");
            }

            foreach (var word in world.Words)
            {
                _worldOfWord[word] = world;
            }
        }

        if (files.Keys.FirstOrDefault(id => !_worlds.ContainsKey(id)) is { } forgotten)
        {
            var rule = $"no child comes to this world yet: write \"{forgotten}\" into content/{File}, where it belongs";
            throw new SourceException($"content/worlds/{forgotten}.yaml", "", rule);
        }
    }

    private static IReadOnlyList<Word> ReadWords(YamlNode lines, Place place) =>
        new EntryReader(place.File, new Dictionary<Type, IDictionary>()).Read<IReadOnlyList<Word>>(lines, place);

    private IReadOnlyList<Word> TakeWords(string id, YamlMappingNode world)
    {
        var file = $"worlds/{id}.yaml";
        if (!world.Children.TryGetValue("words", out var lines) || $"{lines}".Trim().Length == 0)
        {
            throw new SourceException($"content/{file}", "", "it needs \"words\", one a line: \"sun | sun | nature | Hello, sun!\"");
        }

        world.Children.Remove("words");
        return AddWords(ReadWords(lines, new Place(file, "words", lines.Start.Line)));
    }

    private IReadOnlyList<Word> AddWords(IReadOnlyList<Word> words)
    {
        var known = words.Where(word => !_words.TryAdd(word.Id, word)).ToArray();
        if (known.Length == 0)
        {
            return words;
        }

        var ids = string.Join(", ", known.Select(static word => $"\"{word.Id}\""));
        var files = string.Join(", ", known.Select(word => _words[word.Id].Place.File).Distinct());
        var rule = $"{files} had it first. A word is new only once: take its line out of \"words\"; games may use it all the same";
        throw new SourceException($"{known[0].Place}", ids, rule);
    }

    private IEnumerable<Game> GamesOf(World world, Lesson lesson)
    {
        var kinds = new HashSet<string>();
        foreach (var (kind, entry) in lesson.Games.Select(static game => game.Open()))
        {
            if (!kinds.Add(kind))
            {
                throw entry.Mistake($"lesson \"{lesson.Id}\" has two games of this kind; one of them belongs into another lesson");
            }

            yield return new Game(this, world, lesson, kind, entry);
        }
    }

    private sealed record Way(string Locale, IReadOnlyList<Level> Levels, string? Ending = null);
}
