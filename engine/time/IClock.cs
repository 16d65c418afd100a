namespace Zerin.Engine;

/// <summary>Where real time comes from. A test gives one that it moves itself.</summary>
public interface IClock
{
    /// <summary>Seconds since some start. Never goes back.</summary>
    double RealSeconds { get; }

    /// <summary>For patience with a server: the same, unless the clock is a test's.</summary>
    double PatienceSeconds => RealSeconds;

    DateTime UtcNow { get; }
}
