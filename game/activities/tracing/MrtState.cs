using Zerin.State;

namespace App.ZuvudAzazova.Scripts.Core;

public sealed class MrtState : State
{
    /// <summary>In rounds that count.</summary>
    public int ErrorsMade { get; internal set; }

    public int CurrentRoundIndex { get; internal set; }

    public int CurrentLetterIndex { get; internal set; }

    public IReadOnlyList<string> Letters { get; internal set; } = [];

    public IReadOnlyList<LpTracing.Round> Rounds { get; internal set; } = [];
}
