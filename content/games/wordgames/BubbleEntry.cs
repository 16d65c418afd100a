namespace ContentPack.Games.WordGames;

/// <summary>What a world's file says about bubbles: words that are heard one after the other, or sounds with which words begin.</summary>
public sealed record BubbleEntry(IReadOnlyList<Word>? Words = null, IReadOnlyList<Beginning>? Sounds = null);

/// <param name="Letters">As they are written: "s" or "sh".</param>
/// <param name="Words">What is to be popped when the sound is heard.</param>
public sealed record Beginning(string Letters, IReadOnlyList<Word> Words)
{
    // They sound the same at the beginning of some words.
    private static readonly string[] SameSounds = ["ckq", "gj", "sc"];

    /// <summary>A child that hears the sound could take this word, too.</summary>
    public bool MayBegin(Word word) => word.Text[0] == Letters[0] || SameSounds.Any(same => same.Contains(Letters[0]) && same.Contains(word.Text[0]));
}
