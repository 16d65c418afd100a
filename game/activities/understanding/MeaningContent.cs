namespace App.Activities.Understanding;

/// <summary>What a game of understanding plays with. All texts are addresses.</summary>
internal sealed record MeaningContent(IReadOnlyList<MeaningRound> Rounds)
{
    public string Background { get; init; } = "";

    public string Instructions { get; init; } = "";

    /// <summary>What the host calls out after a right answer, and after a wrong one.</summary>
    public IReadOnlyList<string> Praises { get; init; } = [];

    public IReadOnlyList<string> Consolations { get; init; } = [];

    /// <summary>Short films, one after each right answer.</summary>
    public IReadOnlyList<string> Celebrations { get; init; } = [];

    public IEnumerable<string> Pictures =>
        [Background, .. Rounds.SelectMany(static round => round.Wrong.Select(static word => word.Image).Append(round.Right.Image).Append(round.Prompt.Image))];

    public IEnumerable<string> Voices =>
        [Instructions, .. Praises, .. Consolations, .. Rounds.SelectMany(static round => new[] { round.Prompt.Audio, round.Reminder })];

    public IEnumerable<string> Films => [.. Celebrations, .. Rounds.Select(static round => round.Prompt.Video)];
}
