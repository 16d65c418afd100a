namespace ContentPack.Speech;

/// <param name="Text">As it is asked for.</param>
/// <param name="Letters">As they are written in a word.</param>
/// <param name="Signs">Of the recorder's voice. None where the letters are silent.</param>
/// <param name="Words">In which they sound so.</param>
public sealed record LetterSound(string Text, string Letters, string Signs, IReadOnlyList<string> Words);
