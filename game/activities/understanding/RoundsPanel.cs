using Zerin.Engine;

namespace App.Understanding;

/// <summary>How far the game has come: an indicator for each round.</summary>
internal sealed class RoundsPanel : UiNode
{
    private const float EdgeGap = 36;

    private RoundIndicator[] _indicators = [];

    public RoundsPanel() : base("Rounds", new Row { Spacing = 6, FitsWidth = true, Align = Anchors.Centre })
    {
        (Anchors, At) = (Anchors.TopRight, new(-EdgeGap, -EdgeGap));
        Size = new(0, RoundIndicator.Diameter);
    }

    public void Init(int totalRounds)
    {
        _indicators = [.. Enumerable.Range(0, totalRounds).Select(static _ => new RoundIndicator())];
        foreach (var indicator in _indicators)
        {
            Children.Add(indicator);
        }

        SetRound(0);
    }

    public void SetRound(int currentRound)
    {
        foreach (var (i, indicator) in _indicators.Index())
        {
            indicator.Show(i == currentRound, i < currentRound);
        }
    }

    public void AnimateRound(int currentRound)
    {
        foreach (var (i, indicator) in _indicators.Index())
        {
            indicator.Animate(i == currentRound, i < currentRound);
        }
    }
}
