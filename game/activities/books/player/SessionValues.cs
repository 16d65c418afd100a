/*
 * Keeps a reading's time and mode; the constructor only sets what can be changed later.
 */
using Zerin.BookPlayer.V3.Interfaces;

namespace Zerin.BookPlayer.V3;

public sealed class SessionValues(double currentTime, string? playerMode) : ISessionValues
{
    public string? PlayerMode { get; set; } = playerMode;

    public double CurrentTime { get; set; } = currentTime;
}
