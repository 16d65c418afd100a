using System.Globalization;
using Newtonsoft.Json.Linq;
using SkiaSharp;

namespace ContentPack.Games.Books;

/// <summary>Writes down a book as its player reads it: what there is, where, and when.</summary>
public sealed class BookScript(string title, string folder)
{
    private const double CoverSeconds = 3;

    // To look at the picture once everything is said.
    private const double SecondsToLook = 1.7;
    private const double ShortestSpread = 4.5;
    private const double SecondsToShake = 0.6;

    private const int GroundLayer = 0;
    private const int FirstThingLayer = 10;
    private const int HighlightLayer = 50;
    private const int TextLayer = 60;

    private readonly JArray _entities = [];
    private double _now;
    private int _page;

    public void AddFront(PageVoice voice)
    {
        var seconds = Math.Max(CoverSeconds, voice.Seconds + 0.8);
        AddCover("pageCoverFront", "front", seconds);
        AddVoice("front", _now, _now + seconds);
        _now += seconds;
    }

    public void AddSpread(int number, SpreadPicture picture, IReadOnlyList<PageText> texts, PageVoice voice)
    {
        var (start, end) = (_now, _now + Math.Max(ShortestSpread, voice.Seconds + SecondsToLook));
        string[] sides = ["left", "right"];
        var pages = sides.Select(side => $"{number}-{side}").ToArray();
        foreach (var page in pages)
        {
            Add(page, ("container", new()));
            AddPicture($"{page}-ground", page, $"{page}.png", GroundLayer);
        }

        Add($"{number}-spread", ("pageSpread", new()
        {
            ["left_content"] = pages[0],
            ["right_content"] = pages[1],
            ["left_number"] = Write(_page + 1),
            ["right_number"] = Write(_page + 2),
        }), Time(start, end));

        // Alone on an upright screen, the right page comes when its text begins.
        var first = texts[1].Words.Where(static word => word.Number >= 0).Select(word => voice.WordAt(word.Number)?.Start).FirstOrDefault();
        var middle = first is null ? (start + end) / 2 : start + first.Value - 0.3;
        AddSinglePage(pages[0], start, middle);
        AddSinglePage(pages[1], middle, end);
        AddVoice(Write(number), start, end);
        for (var side = 0; side < sides.Length; side++)
        {
            if (!texts[side].Place.IsEmpty)
            {
                AddPicture($"{pages[side]}-text", pages[side], $"{pages[side]}-text.png", TextLayer, ("thing", PlaceOf(texts[side].Place)));
                AddWords(pages[side], texts[side], voice, start);
            }
        }

        AddThings(number, pages, picture, texts, voice, start);
        _now = end;
    }

    public void AddBack()
    {
        AddCover("pageCoverBack", "back", CoverSeconds);
        AddVoice("back", _now, _now + CoverSeconds);
        _now += CoverSeconds;
    }

    public string Finish()
    {
        _entities.AddFirst(new JObject
        {
            ["uuid"] = "book",
            ["components"] = new JObject
            {
                ["bookSettings"] = new JObject
                {
                    ["title"] = title,
                    ["cover_width"] = Write(SpreadPicture.PageWidth),
                    ["cover_height"] = Write(SpreadPicture.PageHeight),
                },
                ["playerSettings"] = new JObject(),
                ["timeSettings"] = new JObject { ["duration"] = Write(_now) },
                ["introSettings"] = new JObject { ["narration"] = "true", ["autoplay"] = "true", ["autoplay_delay"] = "3" },
                ["highlightSettings"] = new JObject { ["color"] = "FFC93C", ["layer"] = Write(HighlightLayer) },
            },
        });
        return _entities.ToString(Newtonsoft.Json.Formatting.None);
    }

    private static string Write(double number) => Math.Round(number, 3).ToString(CultureInfo.InvariantCulture);

    private static (string, JObject) Time(double start, double end) => ("time", new() { ["start"] = Write(start), ["end"] = Write(end) });

    private static string Plain(string word) => new([.. word.ToLowerInvariant().Replace("'s", "", StringComparison.Ordinal).Where(char.IsLetter)]);

    private static bool Means(string word, string name) => Plain(word) is var plain && (plain == name || plain == name + "s" || plain == name + "es");

    private void Add(string uuid, params (string Type, JObject Component)[] components) => _entities.Add(new JObject
    {
        ["uuid"] = uuid,
        ["components"] = new JObject(components.Select(static component => new JProperty(component.Type, component.Component))),
    });

    private void AddPicture(string uuid, string page, string file, int layer, params (string, JObject)[] more) => Add(uuid,
    [
        ("parent", new() { ["uuid"] = page }), ("image", new() { ["url"] = $"{folder}/{file}" }), ("layer", new() { ["layer"] = Write(layer) }), .. more,
    ]);

    private void AddCover(string kind, string name, double seconds)
    {
        Add(name, ("container", new()));
        AddPicture($"{name}-picture", name, $"{name}.png", GroundLayer);
        Add($"{name}-cover", (kind, new() { ["content"] = name }), Time(_now, _now + seconds));
    }

    private void AddSinglePage(string page, double start, double end) =>
        Add($"{page}-single", ("pageSingle", new() { ["content"] = page, ["number"] = Write(++_page) }), Time(start, end));

    private void AddVoice(string file, double start, double end) =>
        Add($"{file}-voice", ("audio", new() { ["url"] = $"{folder}/{file}.ogg" }), Time(start, end));

    private void AddWords(string page, PageText text, PageVoice voice, double start)
    {
        foreach (var word in text.Words)
        {
            if (voice.WordAt(word.Number) is { } said)
            {
                var (top, height, width) = (word.Baseline - (word.Size * 0.98), Math.Round(word.Size * 1.28), Math.Round(word.Width + 8));
                Add($"{page}-word{word.Number}",
                    ("parent", new() { ["uuid"] = page }),
                    ("transform", new() { ["x"] = Write(word.X - 4), ["y"] = Write(top), ["height"] = Write(height) }),
                    ("highlight", new() { ["start_time"] = Write(start + said.Start), ["end_time"] = Write(start + said.End), ["end_width"] = Write(width) }));
            }
        }
    }

    private void AddThings(int number, string[] pages, SpreadPicture picture, IReadOnlyList<PageText> texts, PageVoice voice, double start)
    {
        var words = texts.SelectMany(static text => text.Words).Where(static word => word.Number >= 0).ToArray();
        var crossings = Crossing.FindAll([.. picture.Props], words.Select(static word => word.Text), SecondOf, Mistake);
        for (var i = 0; i < picture.Things.Count; i++)
        {
            var (prop, page, place) = picture.Things[i];
            var named = words.Where(word => prop.Names.Any(name => Means(word.Text, name)));
            var moments = named.Select(word => voice.WordAt(word.Number)?.Start).OfType<double>();
            var thing = Describe(prop, place, moments.Concat(prop.Until is { } end ? Shake(end) : []).Select(moment => Write(start + moment)));
            if ((crossings.FirstOrDefault(crossing => crossing.Brings(prop))?.At ?? prop.From) is > 0 and var from)
            {
                thing["from"] = Write(start + from);
            }

            if ((crossings.FirstOrDefault(crossing => crossing.Takes(prop))?.At ?? prop.Until) is { } until)
            {
                thing["until"] = Write(start + until);
            }

            AddPicture($"{number}-thing{i}", pages[page], $"{number}-thing{i}.png", FirstThingLayer + i, ("thing", thing));
        }

        double SecondOf(int word) => voice.WordAt(words[word].Number)?.Start ?? voice.Seconds / 2;
    }

    /// <summary>What is about to go can't keep still.</summary>
    private static IEnumerable<double> Shake(double until) =>
        Enumerable.Range(0, (int)(until / SecondsToShake)).Select(static number => 0.2 + (number * SecondsToShake));

    private JObject Describe(PropDrawing prop, SKRectI place, IEnumerable<string> moments)
    {
        var thing = PlaceOf(place);
        thing["audio"] = VoiceOf(prop);
        thing["moves"] = string.Join(' ', moments);
        return thing;
    }

    /// <summary>What doesn't fill its page says where it lies.</summary>
    private static JObject PlaceOf(SKRectI place) => new()
    {
        ["x"] = Write(place.Left / (double)PageText.Pixels),
        ["y"] = Write(place.Top / (double)PageText.Pixels),
        ["width"] = Write(place.Width / (double)PageText.Pixels),
        ["height"] = Write(place.Height / (double)PageText.Pixels),
    };

    /// <summary>Where the voice of a thing lies.</summary>
    public required Func<PropDrawing, string> VoiceOf { get; init; }

    /// <summary>Takes a thing, and what is wrong with it.</summary>
    public required Func<string, string, Exception> Mistake { get; init; }
}
