using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using ContentPack.Building;
using ContentPack.Drawings;
using ContentPack.Reading;
using ContentPack.Speech;
using ContentPack.Stage;
using SkiaSharp;

namespace ContentPack.Lessons;

/// <summary>
/// What is seen in a drawing, by the words of the course. Whatever a drawing is called, and whatever is read or asked beside it,
/// is compared with this: a slip would teach a child a wrong word, or call its right answer wrong.
/// </summary>
public sealed partial class Shown
{
    // Of somebody or something that the picture tells.
    private static readonly HashSet<string> Pointers = ["it", "it's", "he", "he's", "she", "she's", "this", "they", "they're", "there", "there's"];

    private static readonly HashSet<string> Solid = ["animals", "body", "clothes", "food", "nature", "things", "vehicles"];

    private readonly Course _course;
    private readonly ILookup<string, Word> _callers;

    internal Shown(Course course)
    {
        _course = course;
        var replies = course.Worlds.SelectMany(static world => world.Questions).Select(static question => question.Reply);
        var calls = from text in course.AllWords.Select(static word => word.Sentence).Concat(replies)
                    from call in Call().Matches(text)
                    from word in course.AllWords
                    where word.IsNamedIn(call.Groups["who"].Value)
                    select (Call: call.Groups["call"].Value, Word: word);
        _callers = calls.Distinct().ToLookup(static call => call.Call, static call => call.Word);
    }

    /// <summary>The word that a drawing shows in place of the one that is meant; null where it can be that one.</summary>
    public Word? FindOther(string drawing, Word meant)
    {
        var name = NameOf(drawing);
        if (meant.IsNamedIn(name))
        {
            return FindInside($"pictures/{drawing}.svg", meant);
        }

        return _course.AllWords.Where(other => other != meant && IsShown(other)).MaxBy(other => (other.Picture == drawing, IsItselfNamed(other, name)));

        // There is a box of juice: what is of another kind only belongs to it.
        bool IsShown(Word other) =>
            other.Picture == drawing || other.Text.Equals(name, StringComparison.OrdinalIgnoreCase) || (other.Category == meant.Category && other.IsNamedIn(name));
    }

    /// <summary>Whether the picture has the call that a text tells, such as "moo".</summary>
    public bool IsCaller(Word picture, string text) => CallersIn(text).Contains(picture);

    /// <summary>Looks whether a text that is true for a picture can be.</summary>
    /// <exception cref="SourceException">It tells a color or a call that the picture doesn't have.</exception>
    public void CheckText(Placed entry, string text, Word picture)
    {
        // Everybody may say hello.
        var caller = CallersIn(text) is [var only] && !IsThere(only, picture) ? only : null;
        if ((FindOtherColour(text, picture) ?? caller) is { } other)
        {
            throw entry.Mistake($"the picture shows the {picture.Text}, but \"{text}\" speaks of {Describe(other, picture)}");
        }

        // A cook may say "I make soup", but beside a lemon "I like soup" is a slip.
        if (!Vocabulary.WordsOf(text).Any(Pointers.Contains) && FindNamed(Owned().Replace(text, ""), picture) is { } named)
        {
            _course.Doubts.Add(entry.Mistake($"does this picture fit? It shows the {picture.Text}, but \"{text}\" speaks of {Describe(named, picture)}"));
        }
    }

    /// <summary>Something else of which a text speaks, and not of the picture.</summary>
    internal Word? FindNamed(string text, Word picture) =>
        picture.IsNamedIn(text) ? null : SolidIn(text).FirstOrDefault(word => !IsThere(word, picture));

    /// <summary>A color that a text tells of a picture, and that isn't there. A brown cow may eat green grass.</summary>
    public Word? FindOtherColour(string text, Word picture)
    {
        string[] words = [.. Vocabulary.WordsOf(text), "and"];
        var colours = words.Zip(words.Skip(1), (word, next) => IsOfPicture(next) ? word : "").Where(PictureColours.Names.Contains);
        return colours.FirstOrDefault(colour => !_course.Alike.IsSeen(colour, picture)) is { } other ? _course.FindWord(other) : null;

        bool IsOfPicture(string next) => next == "and" || PictureColours.Names.Contains(next) || picture.IsNamedIn(next);
    }

    /// <summary>As a mistake tells of something that a picture seems to lack, at its end.</summary>
    public static string Describe(Word thing, Word picture)
    {
        var name = PictureColours.Names.Contains(thing.Text) ? $"something {thing.Text}" : $"the {thing.Text}";
        return $"{name}; if that is right, write \"{picture.Id} | {thing.Text}\" below \"seen\" in content/words/alike.yaml";
    }

    /// <summary>What a sentence tells of is in its drawing; beside a question, what it is asked about.</summary>
    /// <exception cref="SourceException">It seems to be the drawing of another sentence.</exception>
    internal void CheckSentence(string drawing, string text, Word about) =>
        CheckIsIn($"pictures/sentences/{drawing}.svg", text, (text.EndsWith('?') ? [] : SolidIn(text)).DefaultIfEmpty(about));

    /// <exception cref="SourceException">The drawing lacks something that a child is told of beside it, so it seems to be another one.</exception>
    internal void CheckIsIn(string file, string text, params IEnumerable<Word> told)
    {
        var things = ThingsIn(file).ToArray();
        if (told.FirstOrDefault(word => !IsIn(things, word)) is { } missing)
        {
            var there = string.Join(", ", things.DefaultIfEmpty("nothing with a name"));
            var wayOut = $"where its own shapes show it, its first line says data-shows=\"{missing.Text}\"";
            throw new SourceException($"content/{file}", "", $"\"{text}\" needs the {missing.Text} in its drawing, where there is only {there}; {wayOut}");
        }
    }

    /// <exception cref="SourceException">Something in a scene has the name of something else, or can't be seen.</exception>
    internal void Check(SceneDrawing scene, string file)
    {
        if (scene.Things.Find(thing => !new SKRect(0, 0, scene.Width, scene.Height).Contains(thing.Middle.X, thing.Middle.Y)) is { } lost)
        {
            throw new SourceException($"content/{file}", $"word=\"{lost.Word}\"", $"it lies outside of the scene, which is {scene.Width} wide and {scene.Height} high");
        }

        foreach (var (drawing, id) in scene.Called)
        {
            if (FindMistake(drawing, id) is { } mistake)
            {
                throw new SourceException($"content/{file}", $"name=\"{drawing}\"", mistake);
            }
        }
    }

    internal bool IsThere(Word thing, Word picture) =>
        thing == picture || _course.Alike.ArePictures(thing, picture) || _course.Alike.IsSeen(thing.Text, picture);

    private IEnumerable<Word> SolidIn(string text) => _course.AllWords.Where(word => Solid.Contains(word.Category) && IsItselfNamed(word, text));

    private Word[] CallersIn(string text) => [.. _callers[CallAlone().Match(text).Groups["call"].Value]];

    private string? FindMistake(string drawing, string id)
    {
        var meant = _course.FindWord(id);
        var other = meant is null ? _course.AllWords.FirstOrDefault(word => word.Picture == drawing) : FindOther(drawing, meant);
        if (other is not null && (meant is null || !_course.Alike.ArePictures(other, meant)))
        {
            return $"this shows the {other.Text}, but a child hears \"{id}\"; write word=\"{other.Id}\"";
        }

        // No lesson teaches the rooster, and yet it is no duck.
        var called = id.Replace('_', ' ');
        var names = meant is null ? [called] : _course.Alike.NamesOf(meant);
        return meant?.Picture == drawing || names.Any(name => NameOf(drawing).Contains(name, StringComparison.OrdinalIgnoreCase))
            ? null : $"a child hears \"{called}\" here; if that is what this shows, write data-shows=\"{called}\" behind its name";
    }

    /// <summary>By its own name: a "chicken" is a hen, and "eggs" are not the nest.</summary>
    private static bool IsItselfNamed(Word word, string text) => (word with { AlsoSaid = null }).IsNamedIn(text);

    private static bool IsIn(string[] things, Word word) => things.Any(thing => thing == word.Picture || word.IsNamedIn(NameOf(thing)));

    /// <summary>In words: "keycap-2" shows a two.</summary>
    private static string NameOf(string drawing) => string.Join(' ', drawing.Split('-').Select(static part =>
        int.TryParse(part, CultureInfo.InvariantCulture, out var number) ? SeenAndSaid.Numbers.ElementAtOrDefault(number - 1) ?? part : part));

    /// <summary>Whoever stands in a drawing of our own, where the one that is meant doesn't: it was saved under a wrong name.</summary>
    private Word? FindInside(string file, Word meant)
    {
        string[] things = File.Exists(_course.Sources.PathOf(file)) ? [.. ThingsIn(file)] : [];
        return things.Length == 0 || IsIn(things, meant with { AlsoSaid = null })
            ? null : _course.AllWords.FirstOrDefault(other => other.Category == meant.Category && Array.Exists(things, thing => Shows(thing, other)));

        static bool Shows(string thing, Word other) => thing == other.Picture || NameOf(thing) == other.Text;
    }

    /// <summary>What stands in a drawing by name, and what its own shapes say that they show.</summary>
    private IEnumerable<string> ThingsIn(string file) => XDocument.Load(_course.Sources.PathOf(file)).Descendants()
        .SelectMany(static shape => new[] { shape.Attribute("name")?.Value, shape.Attribute("data-shows")?.Value }).OfType<string>()
        .SelectMany(thing => thing.StartsWith("sentences/", StringComparison.Ordinal) ? ThingsIn($"pictures/{thing}.svg") : [thing]);

    [GeneratedRegex(@"\b(?:The|An?) (?<who>\w+) says (?<call>\w+)")]
    private static partial Regex Call();

    [GeneratedRegex(@"\bsays? (?<call>\w+)")]
    private static partial Regex CallAlone();

    /// <summary>"Your hat" can be far away.</summary>
    [GeneratedRegex(@"\b(?:my|your|his|her) \w+", RegexOptions.IgnoreCase)]
    private static partial Regex Owned();
}
