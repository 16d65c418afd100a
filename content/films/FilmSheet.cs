using System.Numerics;
using ContentPack.Building;
using ContentPack.Stage;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace ContentPack.Films;

/// <summary>
/// A film that is written down second by second, for what the scripts of the studio can't say. docs/films.md describes its text.
/// </summary>
/// <param name="path">Where it lies in the pack. What it needs lies in a folder of the same name beside it.</param>
internal sealed class FilmSheet(Sources sources, string path)
{
    private const double PopSeconds = 0.3;
    private const double GoSeconds = 0.15;

    private readonly string _files = Path.GetFileNameWithoutExtension(path);
    private readonly Dictionary<string, Product> _products = [];
    private readonly JArray _actors = [];
    private readonly JArray _sounds = [];

    /// <summary>Everything so far has happened by then.</summary>
    public double Now { get; set; }

    /// <summary>What is added later stands before it.</summary>
    /// <param name="foot">The middle of its lower edge, from that of the stage.</param>
    /// <returns>Its entry, for all else that it does.</returns>
    public JObject Show(string name, string svg, Vector2 foot, float scale = 1)
    {
        var file = $"{_files}/{name}.svg";
        _products.TryAdd(file, Product.Text(Beside(file), svg));
        return Add(new JObject { ["name"] = name, ["picture"] = file }, foot, scale);
    }

    /// <param name="clips">What it does from which second on.</param>
    public JObject ShowFigure(string name, string figure, Vector2 foot, float scale, params IEnumerable<(double At, string Clip, bool Loops)> clips)
    {
        var written = clips.Select(static clip => clip.Loops ? new JArray(Round(clip.At), clip.Clip, true) : new JArray(Round(clip.At), clip.Clip));
        return Add(new JObject { ["name"] = name, ["figure"] = figure, ["clips"] = new JArray(written) }, foot, scale);
    }

    /// <summary>It isn't there from the beginning, and not to the end if it goes.</summary>
    /// <param name="from">The share of its size with which it comes: what is to be read isn't small at first.</param>
    public static void Pop(JObject actor, double at, double goes = double.PositiveInfinity, float from = 0)
    {
        var scale = (float)actor["scale"]![0]![1]!; // Each has one.
        var keys = new JArray
        {
            new JArray(0, 0, 0),
            new JArray(Round(at), 0, 0),
            new JArray(Round(at), scale * from, scale * from),
            new JArray(Round(at + PopSeconds), scale, scale, "BackOut"),
        };
        if (double.IsFinite(goes))
        {
            keys.Add(new JArray(Round(goes), scale, scale));
            keys.Add(new JArray(Round(goes + GoSeconds), 0, 0, "QuadIn"));
        }

        actor["scale"] = keys;
    }

    public void Hear(string recording, double at, double volume) => Add(sources.PathOf(recording), at, volume);

    /// <summary>Says it now. A figure with the speaker's name moves its mouth.</summary>
    /// <returns>How many seconds it takes.</returns>
    public double Say(string text, string speaker = Speech.Recordings.Narrator)
    {
        var file = sources.Recordings.Find(speaker, text) ??
                   throw new SourceException(path, $"\"{text}\"", $"nobody has recorded it as {speaker} yet; content/tools/record-voices does");
        Add(file, Now, 1)["speaker"] = speaker;
        return OggLength.SecondsOf(file);
    }

    /// <summary>The film and all that it needs.</summary>
    public IEnumerable<Product> Finish()
    {
        var film = new JObject { ["seconds"] = Round(Now), ["actors"] = _actors, ["sounds"] = _sounds };
        return [Product.Text(path, film.ToString(Formatting.None)), .. _products.Values];
    }

    private static double Round(double seconds) => Math.Round(seconds, 2);

    private JObject Add(JObject actor, Vector2 foot, float scale)
    {
        actor["move"] = new JArray { new JArray(0, foot.X, foot.Y) };
        actor["scale"] = new JArray { new JArray(0, scale, scale) };
        _actors.Add(actor);
        return actor;
    }

    private JObject Add(string recording, double at, double volume)
    {
        var file = $"{_files}/{Path.GetFileName(recording)}";
        _products.TryAdd(file, Product.Copy(Beside(file), recording));
        var sound = new JObject { ["file"] = file, ["at"] = Round(at), ["volume"] = volume };
        _sounds.Add(sound);
        return sound;
    }

    private string Beside(string file) => $"{Path.GetDirectoryName(path)!.Replace('\\', '/')}/{file}"; // It lies in a folder of the pack.
}
