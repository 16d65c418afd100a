namespace Zerin.Engine;

/// <summary>A clock that only moves when it is told to, so that real time is game time.</summary>
public sealed class StepClock : IClock
{
    public double RealSeconds { get; private set; }
    public double PatienceSeconds { get; private set; }
    public DateTime UtcNow { get; set; } = new(2030, 5, 14, 9, 0, 0, DateTimeKind.Utc);

    /// <param name="seconds">As long as a step of the game.</param>
    /// <param name="patienceSeconds">While a real server is at work, less: it can't answer any faster.</param>
    public void Advance(double seconds, double? patienceSeconds = null)
    {
        RealSeconds += seconds;
        PatienceSeconds += patienceSeconds ?? seconds;
        UtcNow += TimeSpan.FromSeconds(seconds);
    }
}
