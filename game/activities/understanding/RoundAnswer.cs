namespace App.Understanding;

/// <summary>One of the pictures that a round offers.</summary>
/// <param name="image">The picture's address.</param>
internal sealed class RoundAnswer(bool correct, string image, string word)
{
    public bool Correct { get; } = correct;

    public string Image { get; } = image;

    public string Word { get; } = word;

    /// <summary>Taken away after several mistakes, for the rest of the game.</summary>
    public bool Disabled { get; set; }
}
