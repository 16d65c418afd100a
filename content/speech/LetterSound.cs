namespace ContentPack.Speech;

/// <param name="Text">As it is asked for.</param>
/// <param name="Letters">As they are written in a word.</param>
/// <param name="Signs">Of the recorder's voice. None where the letters are silent.</param>
/// <param name="Words">In which they sound so.</param>
public sealed record LetterSound(string Text, string Letters, string Signs, IReadOnlyList<string> Words)
{
    /// <summary>Sounds that are over as soon as the mouth opens, and "h", "qu" and "y", which only lead to the next one.</summary>
    private const string Short = "bdɡptkʧʤhwj";

    /// <summary>Whether one can stay on the sound, as on "m" and "ee".</summary>
    public bool IsHeld => Signs.Length > 0 && !Short.Contains(Signs[^1]);
}
