using System.Text.RegularExpressions;
using ContentPack.Building;
using ContentPack.Reading;
using ContentPack.Speech;
using ContentPack.Stage;

namespace ContentPack.Lessons;

/// <summary>
/// What a text tells of the picture beside it. Only what the picture proves wrong is refused; where a text may be meant so, whoever
/// wrote it is asked.
/// </summary>
public sealed partial class Told
{
    private static readonly string[] Pronouns = ["it", "it's", "he", "he's", "she", "she's", "they", "they're", "this"];
    private static readonly string[] Owners = ["my", "your", "his", "her", "our", "their"];
    private static readonly string[] Subjects = [.. Pronouns, .. Owners, "the"];

    private static readonly HashSet<string> Solid = ["animals", "body", "clothes", "food", "nature", "things", "vehicles"];

    private readonly Course _course;
    private readonly ILookup<string, Word> _callers;

    internal Told(Course course)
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

    /// <summary>Looks whether a text that is true for a picture can be.</summary>
    /// <exception cref="SourceException">It tells a color or a call that the picture doesn't have.</exception>
    public void Check(Placed entry, string text, Word picture)
    {
        // Everybody may say hello.
        var caller = CallersIn(text) is [var only] && !_course.Alike.IsThere(only, picture) ? only : null;
        if ((FindOtherColour(TakeUntilOtherThing(text, picture), picture) ?? caller) is { } other)
        {
            throw entry.Mistake($"the picture shows the {picture.Text}, but \"{text}\" speaks of {Describe(other, picture)}");
        }

        AskAbout(entry, text, picture);
    }

    /// <summary>Has whoever wrote a text look again where it speaks of something else. A cook may say "I make soup", but a lemon?</summary>
    public void AskAbout(Placed entry, string text, Word picture)
    {
        if ((FindOtherThing(text, picture) ?? FindOtherName(text, picture) ?? FindOtherColour(text, picture)) is { } other)
        {
            _course.Doubts.Add(entry.Mistake($"does this picture fit? It shows the {picture.Text}, but \"{text}\" speaks of {Describe(other, picture)}"));
        }
    }

    /// <summary>What a text calls the picture, and what that isn't: "It's a little ant."</summary>
    public Word? FindOtherName(string text, Word picture)
    {
        var name = ItsName().Match(Denials.TakeOut(text)).Groups["name"].Value;
        var words = IsOfTwoThings(name) ? [] : WordsFor(name).ToArray();

        // "A red animal" is the picture itself, but a snowman may have an orange carrot.
        return picture.IsNamedIn(name) || words.Length == 0
            ? FindOtherColour(string.Join(' ', Vocabulary.WordsOf(name).Where(PictureColours.Names.Contains)), picture)
            : Array.Find(words, word => !_course.Alike.IsThere(word, picture));
    }

    /// <summary>A color that a text tells of a picture, and that isn't there.</summary>
    public Word? FindOtherColour(string text, Word picture) =>
        ColoursIn(text, picture).FirstOrDefault(colour => !_course.Alike.IsSeen(colour, picture)) is { } other ? _course.FindWord(other) : null;

    /// <summary>As a mistake tells of something that a picture seems to lack, at its end.</summary>
    public static string Describe(Word thing, Word picture)
    {
        var name = PictureColours.Names.Contains(thing.Text) ? $"something {thing.Text}" : $"the {thing.Text}";
        return $"{name}; if that is right, write \"{picture.Id} | {thing.Text}\" below \"seen\" in content/words/alike.yaml";
    }

    /// <summary>Whose names somebody or something has that is called so: a little ant is an ant.</summary>
    public IEnumerable<Word> WordsFor(string name) => _course.AllWords.Where(word =>
        SeenAndSaid.PluralsOf(word.Text).Append(word.Text).Any(form => $" {name}".EndsWith($" {form}", StringComparison.OrdinalIgnoreCase)));

    /// <summary>What can stand in a drawing, of all that a text speaks of.</summary>
    public IEnumerable<Word> ThingsIn(string text)
    {
        var told = Denials.TakeOut(text);
        return _course.AllWords.Where(word => Solid.Contains(word.Category) && word.IsItselfNamedIn(told));
    }

    /// <summary>Whether the picture has the call that a text tells, such as "moo".</summary>
    public bool IsCaller(Word picture, string text) => CallersIn(text).Contains(picture);

    /// <summary>Whether a word's own sentence gives it the call of a question, which others have, too: "The duck says moo."</summary>
    public bool BorrowsCall(Word word, string question) =>
        CallIn(word.Sentence) == CallIn(question) && CallersIn(question).Any(caller => caller != word);

    /// <summary>The colors that a text tells of a picture. A brown cow may eat green grass below a blue sky.</summary>
    public static IEnumerable<string> ColoursIn(string text, Word picture)
    {
        return Denials.SentencesOf(Denials.TakeOut(text)).SelectMany(sentence =>
        {
            string[] words = [.. Vocabulary.WordsOf(sentence), "and"];
            return words.Where((word, place) => PictureColours.Names.Contains(word) && IsOfPicture(words, place));
        });

        // "A green frog", "it's green and big", "the frog is green and yellow", but neither "green grass" nor "the grass is green".
        bool IsOfPicture(string[] words, int place)
        {
            var next = words[place + 1];
            if (next != "and" && !PictureColours.Names.Contains(next))
            {
                return picture.IsNamedIn(next);
            }

            var subject = words[Math.Max(0, Array.FindLastIndex(words, place, Subjects.Contains))..place];
            return subject.Any(Pronouns.Contains) || subject.Any(picture.IsNamedIn) || !subject.Any(static word => word is "the" or "is" or "are");
        }
    }

    /// <summary>Something that a text names in place of the picture. What is somebody's can be far away: "Grandma's bike".</summary>
    private Word? FindOtherThing(string text, Word picture)
    {
        var told = Denials.TakeOut(text);
        return picture.IsNamedIn(told) || Vocabulary.WordsOf(told).Any(IsPointer) ? null
            : ThingsIn(text).FirstOrDefault(thing => !_course.Alike.IsThere(thing, picture));

        static bool IsPointer(string word) =>
            word == "there" || Pronouns.Contains(word) || Owners.Contains(word) || word.EndsWith("'s", StringComparison.Ordinal);
    }

    /// <summary>"It eats carrots. They're orange." What comes after the carrots may speak of them.</summary>
    private string TakeUntilOtherThing(string text, Word picture)
    {
        string[] sentences = [.. Denials.SentencesOf(Denials.TakeOut(text))];
        var other = Array.FindIndex(sentences, sentence => ThingsIn(sentence).Any(thing => thing != picture));
        return other < 0 ? text : string.Concat(sentences[..(other + 1)]);
    }

    /// <summary>A caterpillar is a "baby butterfly", and no butterfly.</summary>
    private bool IsOfTwoThings(string name) => name.Split(' ') is [var first, _, ..] && !PictureColours.Names.Contains(first) &&
        _course.AllWords.Any(word => word.Text == first && (Solid.Contains(word.Category) || word.Category == "people"));

    private Word[] CallersIn(string text) => [.. _callers[CallIn(text)]];

    private static string CallIn(string text) => CallAlone().Match(Denials.TakeOut(text)).Groups["call"].Value;

    [GeneratedRegex(@"\b(?:The|An?) (?<who>\w+) says (?<call>\w+)")]
    private static partial Regex Call();

    [GeneratedRegex(@"\bsays? (?<call>\w+)")]
    private static partial Regex CallAlone();

    /// <summary>Up to where it goes on: "It's a bird, and it can fly", "It's a house for birds".</summary>
    [GeneratedRegex(@"\bIt's an? (?<name>[\w, ]+?)" +
        @"(?:,? (?:(?:and |but )?(?:it|he|she|they|you|we|I)|as|but|for|from|in|like|of|on|that|to|who|with)\b|[.!?]|$)")]
    private static partial Regex ItsName();
}
