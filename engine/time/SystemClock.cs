/*
 * Takes real seconds from the Stopwatch counter, which setting the computer's date doesn't move,
 * and UtcNow from that date.
 */
using System.Diagnostics;

namespace Zerin.Engine;

/// <summary>The computer's own clocks.</summary>
public sealed class SystemClock : IClock
{
    public double RealSeconds => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

#pragma warning disable RS0030 // This is the one place that reads the computer's date.
    public DateTime UtcNow => DateTime.UtcNow;
#pragma warning restore RS0030
}
