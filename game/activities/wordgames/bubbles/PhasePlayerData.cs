namespace App.BubblePopper.Scripts.Core;

/// <summary>How one phase went.</summary>
public sealed class PhasePlayerData
{
    /// <summary>The pictures that were popped, in their order.</summary>
    public List<string> WordAnswers { get; } = [];

    /// <summary>Whether the last pop was right. A phase ends with its first wrong one.</summary>
    public bool IsCorrect { get; set; } = true;

    public int CorrectlyAnswered { get; set; }

    public bool IsAnswered => WordAnswers.Count > 0;
}
