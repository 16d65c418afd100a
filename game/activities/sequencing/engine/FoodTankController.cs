using Zerin.Engine;

namespace App.SequencingBites.Scripts.Engine;

/// <summary>The tank that gets fuller with each round, and the gauge that tells how many slots are filled.</summary>
public sealed class FoodTankController : Component
{
    private const int FoodTrack = 2;
    private const int GaugeTrack = 3;
    private const int WorkTrack = 4;
    private const int MarksTrack = 5;
    private const float DefaultSeconds = 1;

    private SkeletonEntry? _food;
    private SkeletonEntry? _gauge;
    private int _totalRounds = 1;
    private int _currentCount;

    public Skeleton? Machine { get; private set; }

    public void Initialize(Skeleton machine, int totalRound)
    {
        (Machine, _totalRounds) = (machine, totalRound);
        _food = Hold("fill", FoodTrack);
        _gauge = Hold("gauge", GaugeTrack);
        if (totalRound == 3)
        {
            // The marks of the drawing are those of four rounds.
            Hold("thirds", MarksTrack);
        }
    }

    /// <param name="duration">Not above 0 for the usual one.</param>
    public void FillTankToRound(int currentRound, float duration)
    {
        _currentCount = currentRound;
        Turn(_food, currentRound / (float)_totalRounds, duration > 0 ? duration : DefaultSeconds);
    }

    /// <summary>The machine works as long as the food rises.</summary>
    public async Task AddFood(float seconds, CancellationToken ct)
    {
        var length = seconds > 0 ? seconds : DefaultSeconds;
        FillTankToRound(_currentCount + 1, length);
        Machine?.Set(WorkTrack, "chew", loop: true);
        await Loop.Seconds(length, ct);
        Machine?.Clear(WorkTrack);
    }

    /// <summary>Everything rushes to the pet.</summary>
    public async Task Empty(CancellationToken ct)
    {
        var seconds = Machine?.Set(WorkTrack, "rush", loop: false).Duration ?? 0;
        FillTankToRound(0, seconds);
        await Loop.Seconds(seconds, ct);
    }

    /// <param name="share">From 0 to 1.</param>
    public void ShowFilledSlots(float share) => Turn(_gauge, share, 0.35f);

    private SkeletonEntry? Hold(string animation, int track)
    {
        var entry = Machine?.Set(track, animation, loop: true);
        entry?.TimeScale = 0;
        return entry;
    }

    private void Turn(SkeletonEntry? entry, float share, float seconds)
    {
        if (entry is not null)
        {
            // Just before its end, where it would begin again.
            Tween.Value(Node, entry.Animation, () => entry.Time, time => entry.Time = time, MathF.Min(share, 0.999f) * entry.Duration, seconds).Eased(Ease.SineInOut);
        }
    }
}
