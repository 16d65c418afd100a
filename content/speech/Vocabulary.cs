using ContentPack.Building;
using ContentPack.Reading;

namespace ContentPack.Speech;

/// <summary>The words that the voices can say, and how each sounds. Whatever isn't among them is misspelt, or has to be taught to them.</summary>
public sealed class Vocabulary(Sources sources)
{
    private const string File = "voices/pronunciations.tsv";

    // The "s" behind them sounds as in "horse's", and as in "cat's".
    private const string Hissing = "szʃʒʧʤ";
    private const string Voiceless = "ptkfθ";

    private readonly Dictionary<string, string> _sounds = Read(sources);

    // What somebody may have meant is most likely something that the game says already.
    private IEnumerable<string> Said => sources.Recordings.All.SelectMany(static line => WordsOf(line.Key.Text)).Distinct();

    /// <summary>The words of a text, or of a part of it, as they are listed. Numbers stay as they are.</summary>
    public static IEnumerable<string> WordsOf(string text)
    {
        var plain = string.Concat(text.Replace('’', '\'').ToLowerInvariant().Select(static sign => char.IsLetterOrDigit(sign) || sign == '\'' ? sign : ' '));
        return plain.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static word => word.Trim('\'')).Where(static word => word.Length > 0);
    }

    /// <returns>Null for a word that the voices have still to learn.</returns>
    public string? Find(string word) => _sounds.GetValueOrDefault(word.ToLowerInvariant()) ?? FindOwner(word.ToLowerInvariant());

    /// <exception cref="SourceException">Nobody can say it.</exception>
    public string SoundsOf(string word, string text) => Find(word) ?? throw Mistake(word, text);

    /// <summary>One for each word that nobody can say, however often it is said.</summary>
    public IEnumerable<SourceException> FindMistakes(IEnumerable<string> texts) =>
        texts.SelectMany(WordsOf, static (text, word) => (Word: word, Text: text)).DistinctBy(static said => said.Word)
            .Where(said => !said.Word.All(char.IsDigit) && Find(said.Word) is null).Select(said => Mistake(said.Word, said.Text));

    private static Dictionary<string, string> Read(Sources sources)
    {
        var sounds = new Dictionary<string, string>();
        foreach (var (index, line) in System.IO.File.ReadLines(sources.PathOf(File)).Index().Where(static line => line.Item.Length > 0))
        {
            var place = new Place(File, "", index + 1);
            if (line.Split('\t') is not [var word, { Length: > 0 } signs])
            {
                throw place.Mistake($"\"{line}\" needs a word and its sounds, with a single tab between them");
            }

            if (signs.Contains('g'))
            {
                throw place.Mistake($"the voice would leave out the \"g\" of a keyboard in \"{signs}\"; copy the \"ɡ\" of another line");
            }

            if (!sounds.TryAdd(word.ToLowerInvariant(), signs))
            {
                throw place.Mistake($"\"{word}\" has a line already; mend that one");
            }
        }

        return sounds;
    }

    /// <summary>Whoever can say "grandma" can say "grandma's".</summary>
    private string? FindOwner(string word)
    {
        if (!word.EndsWith("'s", StringComparison.Ordinal) || !_sounds.TryGetValue(word[..^2], out var owner))
        {
            return null;
        }

        return owner + (Hissing.Contains(owner[^1]) ? "ᵻz" : Voiceless.Contains(owner[^1]) ? "s" : "z");
    }

    private SourceException Mistake(string word, string text)
    {
        var place = sources.Locate(word) ?? new Place(File, "", 1);
        return place.Mistake($"the voice doesn't know the word \"{word}\" of \"{text}\"{Spelling.Hint(word, Said)}. " +
            $"If it is spelt so, write a line for it into content/{File}, with a tab and its sounds; take them from words there that sound like it");
    }
}
