using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using ContentPack.Building;
using ContentPack.Drawings;
using ContentPack.Speech;
using ContentPack.Stage;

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
        _callers = course.AllWords.Select(static word => word.Sentence).Concat(course.Worlds.SelectMany(static world => world.Questions).Select(static question => question.Reply))
            .SelectMany(static text => Call().Matches(text))
            .SelectMany(call => course.AllWords.Where(word => word.IsNamedIn(call.Groups["who"].Value)).Select(word => (Call: call.Groups["call"].Value, Word: word)))
            .ToLookup(static call => call.Call, static call => call.Word);
    }

    /// <summary>The word that a drawing shows in place of the one that is meant; null where it can be that one.</summary>
    public Word? FindOther(string drawing, Word meant)
    {
        // There is a box of juice: what is of another kind only belongs to it.
        var name = NameOf(drawing);
        return meant.IsNamedIn(name) ? FindInside($"pictures/{drawing}.svg", meant) : _course.AllWords.Where(other => other != meant &&
            (other.Picture == drawing || other.Text.Equals(name, StringComparison.OrdinalIgnoreCase) || (other.Category == meant.Category && other.IsNamedIn(name)))).MaxBy(other => other.Picture == drawing);
    }

    /// <summary>Whose call a text tells, such as "moo". None where it tells no call, or one that nobody has.</summary>
    public IEnumerable<Word> CallersIn(string text) => CallAlone().Match(text) is { Success: true } call ? _callers[call.Groups["call"].Value] : [];

    /// <summary>Somebody or something of which a text speaks that is true for a picture, although another one is seen there; null when all is well.</summary>
    public Word? FindUnseen(string text, Word picture) =>
        FindOtherColour(text, picture) is { } colour ? colour
        : picture.IsNamedIn(text) ? null
        : CallersIn(text).ToArray() is [var caller, ..] callers ? callers.Contains(picture) ? null : caller
        : Vocabulary.WordsOf(text).Any(Pointers.Contains) ? null
        : _course.AllWords.FirstOrDefault(word => word.IsNamedIn(Owned().Replace(text, "")) && !_course.Alike.ArePictures(word, picture));

    /// <summary>A color that a word's own sentence tells, and that its picture doesn't have. Grandma may have a red bike.</summary>
    public Word? FindOtherColour(Word word) =>
        word.Sentence.EndsWith('?') || !word.IsNamedIn(word.Sentence) || _course.AllWords.Any(other => other != word && Solid.Contains(other.Category) && other.IsNamedIn(word.Sentence)) ? null : FindOtherColour(word.Sentence, word);

    /// <summary>As a mistake tells of it.</summary>
    public static string Describe(Word word) => PictureColours.Names.Contains(word.Text)
        ? $"something {word.Text} (if that is there, write it below \"seen\" in content/words/alike.yaml)" : $"the {word.Text}";

    /// <summary>What a sentence tells of is in its drawing; beside a question, what it is asked about.</summary>
    /// <exception cref="SourceException">It seems to be the drawing of another sentence.</exception>
    internal void CheckSentence(string drawing, string text, Word about)
    {
        Word[] told = text.EndsWith('?') ? [] : [.. _course.AllWords.Where(word => Solid.Contains(word.Category) && (word with { AlsoSaid = null }).IsNamedIn(text))];
        CheckIsIn($"pictures/sentences/{drawing}.svg", text, told.DefaultIfEmpty(about));
    }

    /// <exception cref="SourceException">The drawing lacks something that a child is told of beside it, so it seems to be another one.</exception>
    internal void CheckIsIn(string file, string text, params IEnumerable<Word> told)
    {
        var things = ThingsIn(file).ToArray();
        if (told.FirstOrDefault(word => !IsIn(things, word)) is { } missing)
        {
            throw new SourceException($"content/{file}", "", $"\"{text}\" needs the {missing.Text} in its drawing, where there is only {string.Join(", ", things.DefaultIfEmpty("nothing with a name"))}; where its own shapes show it, its first line says data-shows=\"{missing.Text}\"");
        }
    }

    /// <exception cref="SourceException">Something in a scene has the name of something else.</exception>
    internal void Check(SceneDrawing scene, string file)
    {
        foreach (var (drawing, id) in scene.Called)
        {
            var meant = _course.FindWord(id);
            if ((meant is null ? _course.AllWords.FirstOrDefault(word => word.Picture == drawing) : FindOther(drawing, meant)) is { } other && (meant is null || !_course.Alike.ArePictures(other, meant)))
            {
                throw new SourceException($"content/{file}", $"name=\"{drawing}\"", $"this shows the {other.Text}, but a child hears \"{id}\"; write word=\"{other.Id}\"");
            }

            // No lesson teaches the rooster, and yet it is no duck.
            var called = id.Replace('_', ' ');
            if (meant?.Picture != drawing && !(meant is null ? [called] : _course.Alike.NamesOf(meant)).Any(name => NameOf(drawing).Contains(name, StringComparison.OrdinalIgnoreCase)))
            {
                throw new SourceException($"content/{file}", $"name=\"{drawing}\"", $"a child hears \"{called}\" here; if that is what this shows, write data-shows=\"{called}\" behind its name");
            }
        }
    }

    private static bool IsIn(string[] things, Word word) => things.Any(thing => thing == word.Picture || word.IsNamedIn(NameOf(thing)));

    /// <summary>In words: "keycap-2" shows a two.</summary>
    private static string NameOf(string drawing) => string.Join(' ', drawing.Split('-').Select(static part =>
        int.TryParse(part, CultureInfo.InvariantCulture, out var number) ? SeenAndSaid.Numbers.ElementAtOrDefault(number - 1) ?? part : part));

    /// <summary>Whoever stands in a drawing of our own, where the one that is meant doesn't: it was saved under a wrong name.</summary>
    private Word? FindInside(string file, Word meant) =>
        File.Exists(_course.Sources.PathOf(file)) && ThingsIn(file).ToArray() is var things && !IsIn(things, meant with { AlsoSaid = null })
            ? _course.AllWords.FirstOrDefault(other => other.Category == meant.Category && things.Any(thing => thing == other.Picture || NameOf(thing) == other.Text)) : null;

    /// <summary>A color that a text tells, and that the picture beside it doesn't have.</summary>
    private Word? FindOtherColour(string text, Word picture)
    {
        var told = Vocabulary.WordsOf(Owned().Replace(text, "")).Where(PictureColours.Names.Contains);
        return told.FirstOrDefault(colour => !_course.Alike.IsSeen(colour, picture)) is { } other ? _course.AllWords.FirstOrDefault(word => word.Text == other) : null;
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
