using System.Collections.Concurrent;
using System.Numerics;
using ContentPack.Activities;
using ContentPack.Building;
using ContentPack.Drawings;
using ContentPack.Lessons;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace ContentPack.Stage;

/// <summary>All films that are played by figures, and what they share: grounds, pictures, sounds. Each lies once in the pack.</summary>
internal sealed class FilmStock(Course course)
{
    private const string Folder = "stage";
    private const double SecondsALetter = 0.075;
    private const float GrownScale = 1.1f;
    private const float ChildScale = 0.92f;

    // The side of all drawings of the package.
    private const float Box = 32;

    // What goes on until something else begins.
    private static readonly HashSet<string> Lasting =
    [
        "idle", "talking", "walk", "run", "look-up", "look-down", "quiet", "startled", "sad", "laugh", "sleep", "dance", "fly",
        "wings", "count", "cheer", "hold", "read", "drum", "dig", "climb", "tired", "hungry", "shiver", "cuddle", "ride",
    ];

    private static readonly Dictionary<string, string> Irregular = new() { ["flies"] = "fly", ["talks"] = "talking" };

    // Many games are made at the same time.
    private readonly ConcurrentDictionary<string, Product> _shared = [];
    private readonly ConcurrentDictionary<(string Name, string? Color, int Bites), StageLook> _looks = [];
    private readonly ConcurrentDictionary<string, Lazy<(FigureDrawing Drawing, IReadOnlyDictionary<string, double> Clips)>> _figures = [];

    /// <summary>Words of things that can be seen, in all their forms.</summary>
    public IReadOnlyDictionary<string, Word> Things { get; } = SeenAndSaid.FormsOf(course.AllWords);

    public IEnumerable<Product> Shared => _shared.Values;

    /// <summary>What may be meant so, for whoever wrote it.</summary>
    public void AskAbout(SourceException doubt) => course.Doubts.Add(doubt);

    /// <summary>A word's own sentence, which films of new words say.</summary>
    public Word? FindWordOf(string sentence) => course.AllWords.FirstOrDefault(word => word.Sentence == sentence);

    /// <summary>Whether a drawing has a thing with it: the dress of a bride needn't come on its own.</summary>
    public bool IsSeenIn(string drawing, Word thing) => course.AllWords.Any(word => word.Picture == drawing && course.Alike.IsSeen(thing.Text, word));

    /// <param name="text">That is said in a film.</param>
    /// <param name="source">Of the film, as mistakes name it: the line is most likely in the same file.</param>
    public string PlaceOf(string text, string source) => course.Sources.Locate(text.TrimEnd('.', '!', '?'), source)?.ToString() ?? source;

    /// <summary>Its name below the folder of all activities.</summary>
    public string Add(string name, JObject film)
    {
        var text = film.ToString(Formatting.None);
        var file = $"{name}-{Product.HashOf(System.Text.Encoding.UTF8.GetBytes(text))[..6].ToLowerInvariant()}.film";
        _shared.TryAdd(file, Product.Text($"{ActivityFile.Folder}/{file}", text));
        return file;
    }

    /// <summary>The film that shows a child the world it has just come to, or that there is none any more.</summary>
    public void AddArrival(string name, string? script, World place)
    {
        if (script is not null)
        {
            var film = new Staging(this, script) { Source = $"content/worlds/{place.Id}.yaml", Music = "path_music" }.Write(place.Environment);
            var file = $"arrival-{name}.film";
            _shared[file] = Product.Text($"{ActivityFile.Folder}/{file}", film.ToString(Formatting.None));
        }
    }

    /// <param name="environment">The world where it is.</param>
    /// <param name="troupe">What comes on the stage isn't there a second time, and nothing stands behind a head.</param>
    public string ShareGround(string environment, Troupe? troupe = null)
    {
        var ground = troupe is null ? StageGround.Of(course.Sources, environment) : StageGround.Behind(troupe, course.Sources, environment);
        return Share($"{Folder}/{ground.Name}.webp", path => new Product(path, ground.Recipe, ground.Paint));
    }

    /// <param name="name">Of the drawing.</param>
    /// <param name="color">In which it is painted, if it isn't to have its own.</param>
    /// <param name="bites">How many are missing.</param>
    /// <param name="file">The source that asks for it, as mistakes name it, and the entry in there.</param>
    public StageLook LookOf(string name, string? color, int bites, string file, string entry) => _looks.GetOrAdd((name, color, bites), _ =>
    {
        var svg = StageLook.Draw(course.Sources, name, color, bites, file, entry);
        var variant = (color is null ? "" : $"-{color}") + (bites == 0 ? "" : $"-{bites}");
        return new(name, Share($"{Folder}/{name}{variant}.svg", path => Product.Text(path, svg)), color)
        {
            Top = new(() => StageLook.FindTop(svg)),
            Sunk = new(() => StageLook.FindSunk(svg)),
            Colours = new(() => PictureColours.In(svg)),
        };
    });

    /// <summary>Where an animal's face is, as shares of its drawing from the middle of its foot, and how large its eye.</summary>
    public (Vector2 Place, float Size) EyeOf(StageLook look)
    {
        var (x, y, size) = course.Sources.Emoji.EyeOf(look.Name);
        return (new Vector2((x / Box) - 0.5f, 1 - (y / Box) - (look.Sunk.Value / StageLook.Side)), size / Box);
    }

    public string ShareText(string name, string text) => Share($"{Folder}/{name}", path => Product.Text(path, text));

    public string ShareSound(string source) => Share($"{Folder}/{Path.GetFileName(source)}", path => Product.Copy(path, course.Sources.PathOf(source)));

    public (string File, double Seconds) ShareVoice(string speaker, string text)
    {
        var source = course.Speech.FileOf(speaker, text);
        var seconds = Known<double>.Of(source, OggLength.SecondsOf);

        // Until it is recorded, the film has the length that it will have.
        return (course.Speech.Share(speaker, text), Math.Max(seconds, course.Speech.IsRecorded(speaker, text) ? 0 : 0.5 + (text.Length * SecondsALetter)));
    }

    /// <summary>How large a person is beside the friends: with the same word for its size, no larger than a thing. Null for all others.</summary>
    public float? PersonScaleOf(string name) => course.Sources.People.Knows(name) ? course.Sources.People.IsGrown(name) ? GrownScale : ChildScale : null;

    /// <summary>The drawing of a friend, which moves.</summary>
    public FigureDrawing FigureOf(string friend) => Find(friend).Drawing;

    /// <summary>A gesture as scripts write it, "waves" or "wave"; null when this friend doesn't know it.</summary>
    public StageClip? ClipOf(string friend, string word)
    {
        var known = Find(friend.Split('#')[0]).Clips;
        string[] forms = [word, word.TrimEnd('s'), word.EndsWith("es", StringComparison.Ordinal) ? word[..^2] : word, Irregular.GetValueOrDefault(word, word)];
        return Array.Find(forms, known.ContainsKey) is { } name ? new StageClip(name, known[name], Lasting.Contains(name)) : null;
    }

    /// <summary>A file that several films or songs need, once.</summary>
    public string Share(string file, Func<string, Product> make)
    {
        _shared.GetOrAdd(file, file => make($"{ActivityFile.Folder}/{file}"));
        return file;
    }

    private (FigureDrawing Drawing, IReadOnlyDictionary<string, double> Clips) Find(string friend) => _figures.GetOrAdd(friend, friend => new(() =>
    {
        var drawing = course.Sources.FigureOf(friend == "kivo" ? "character" : friend);
        var clips = JObject.Parse(drawing.Animations).Properties();
        return (drawing, clips.ToDictionary(static clip => clip.Name, static clip => (double)clip.Value["seconds"]!)); // Each has a length.
    })).Value;
}
