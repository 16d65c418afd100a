using ContentPack.Lessons;

namespace ContentPack.Games.WordGames;

/// <summary>What a world's file says about bubbles: words that are heard one after the other, or sounds with which words begin.</summary>
public sealed record BubbleEntry(IReadOnlyList<Word>? Words = null, IReadOnlyList<Beginning>? Sounds = null);

/// <param name="Letters">As they are written: "s" or "sh".</param>
/// <param name="Words">What is to be popped when the sound is heard.</param>
public sealed record Beginning(string Letters, IReadOnlyList<Word> Words)
{
    /// <summary>Whoever knows the word pops it at the sound.</summary>
    public bool Begins(string name) =>
        name.StartsWith(Letters, StringComparison.OrdinalIgnoreCase) && Words.All(word => WordSounds.BeginWithSameSound(word.Text, name));

    /// <summary>A child that hears the sound could take what is called so, too.</summary>
    public bool MayBegin(string name) =>
        name.StartsWith(Letters, StringComparison.OrdinalIgnoreCase) || Words.Any(word => WordSounds.BeginWithSameSound(word.Text, name));
}
