using App.UI.Audio;
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>Opens the mouth of a figure while it speaks, as wide as its voice is loud. The figure needs the animation "talk".</summary>
public sealed class Mouth : Component
{
    private const string Talk = "talk";
    private const int Track = 2;
    private const float LoudestVoice = 0.25f;
    private const float OpeningsPerSecond = 12;

    private SkeletonEntry? _talk;
    private float _open;

    public required Skeleton Figure { get; init; }

    /// <summary>One of <see cref="Speakers"/>.</summary>
    public required string Speaker { get; init; }

    protected override void OnUpdate()
    {
        var wanted = Math.Min(1, Narrator.LoudnessOf(Speaker) / LoudestVoice);
        _open = Moves.Towards(_open, wanted, OpeningsPerSecond * Time.DeltaTime);
        if (_open > 0)
        {
            _talk ??= Begin();
            _talk.Time = _open * _talk.Duration;
        }
        else if (_talk is not null)
        {
            // From here on the mouth is free for what the figure does besides.
            Figure.Clear(Track);
            _talk = null;
        }
    }

    private SkeletonEntry Begin()
    {
        var talk = Figure.Set(Track, Talk, loop: true);
        talk.TimeScale = 0;
        return talk;
    }
}
