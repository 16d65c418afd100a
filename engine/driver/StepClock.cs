namespace Zerin.Engine;

/// <summary>A clock that only moves when it is told to, so that real time is game time.</summary>
public sealed class StepClock : IClock
{
    public double RealSeconds { get; private set; }
    public DateTime UtcNow { get; set; } = new(2030, 5, 14, 9, 0, 0, DateTimeKind.Utc);

    public void Advance(double seconds)
    {
        RealSeconds += seconds;
        UtcNow += TimeSpan.FromSeconds(seconds);
    }
}
