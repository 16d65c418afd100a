namespace ContentPack.Speech;

/// <summary>
/// What letters sound like alone: "s" as a hiss, "t" without a vowel behind it. They are lines like any other, written between
/// slashes: "/s/". Letters with several sounds are told apart by a word: "/ow/ in owl".
/// </summary>
public sealed class LetterSounds
{
    private const string File = "voices/letters.txt";

    private readonly List<LetterSound> _all = [];

    public LetterSounds(Sources sources)
    {
        foreach (var line in System.IO.File.ReadLines(sources.PathOf(File)))
        {
            if (line.Split('|') is not [var letters, var signs, var words] || words.Split(' ', StringSplitOptions.RemoveEmptyEntries) is not [var first, ..] all)
            {
                throw new Building.SourceException($"content/{File}", $"\"{line}\"", "a line has letters, the signs of their sound, and words in which they sound so: \"s | s | sun bus\"");
            }

            var text = $"/{letters.Trim()}/";
            _all.Add(new LetterSound(_all.Exists(sound => sound.Text == text) ? $"{text} in {first}" : text, letters.Trim(), signs.Trim(), all));
        }
    }

    /// <summary>All sounds that these letters can have.</summary>
    public IEnumerable<string> SignsOf(string letters) => _all.Where(sound => sound.Letters == letters && sound.Signs.Length > 0).Select(static sound => sound.Signs);

    public LetterSound? Find(string text) => _all.Find(sound => sound.Text == text);

    /// <summary>Its own words first, then those in which other letters sound like it: "c" as in "book".</summary>
    public IEnumerable<string> WordsWith(LetterSound sound) => sound.Words.Concat(_all.Where(other => other.Signs == sound.Signs).SelectMany(static other => other.Words)).Distinct();

    /// <summary>As they sound in this word; in one that isn't listed, as children learn them first. The capital of a name sounds like its small letter.</summary>
    public string TextOf(string letters, string word)
    {
        var small = letters.ToLowerInvariant();
        return (_all.Find(sound => sound.Letters == small && sound.Words.Contains(word)) ?? _all.Find(sound => sound.Letters == small))?.Text ?? $"/{small}/";
    }
}
