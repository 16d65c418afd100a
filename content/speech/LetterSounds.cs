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
            if (line.Split('|', StringSplitOptions.TrimEntries) is not [var letters, var signs, { Length: > 0 } words])
            {
                var rule = "a line has letters, the signs of their sound, and words in which they sound so: \"s | s | sun bus\"";
                throw new Building.SourceException($"content/{File}", $"\"{line}\"", rule);
            }

            var all = words.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var text = $"/{letters}/";
            _all.Add(new LetterSound(Find(text) is null ? text : $"{text} in {all[0]}", letters, signs, all));
        }
    }

    /// <summary>All sounds that these letters can have.</summary>
    public IEnumerable<string> SignsOf(string letters) =>
        _all.Where(sound => sound.Letters == letters && sound.Signs.Length > 0).Select(static sound => sound.Signs);

    public LetterSound? Find(string text) => _all.Find(sound => sound.Text == text);

    /// <summary>Its own words first, then those in which other letters sound like it: "c" as in "book".</summary>
    public IEnumerable<string> WordsWith(LetterSound sound) =>
        sound.Words.Concat(_all.Where(other => other.Signs == sound.Signs).SelectMany(static other => other.Words)).Distinct();

    /// <summary>As they sound in this word; in one that isn't listed, as children learn them first.</summary>
    public string TextOf(string letters, string word)
    {
        var small = letters.ToLowerInvariant(); // The capital of a name sounds like its small letter.
        var known = _all.Find(sound => sound.Letters == small && sound.Words.Contains(word)) ?? _all.Find(sound => sound.Letters == small);
        return known?.Text ?? $"/{small}/";
    }
}
