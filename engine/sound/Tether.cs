namespace Zerin.Engine;

/// <summary>
/// Watches the game's clock of a sound and the place that is heard. They drift apart when the device or the game hangs;
/// small gaps are left alone.
/// </summary>
internal struct Tether(double mostSecondsApart)
{
    // The loop may need this long to make up for a stall by itself.
    private const int StepsOfPatience = 30;

    private int _stepsApart;

    /// <summary>How far the clock is ahead, once that has to be mended; else 0.</summary>
    /// <param name="clock">The game's place in the sound, in seconds.</param>
    /// <param name="heard">The place that is heard.</param>
    /// <param name="round">Length after which the sound begins again.</param>
    public double Pull(double clock, double heard, double round = double.PositiveInfinity)
    {
        var ahead = clock - heard;
        if (Math.Abs(ahead) > round / 2)
        {
            ahead -= Math.Sign(ahead) * round;
        }

        _stepsApart = Math.Abs(ahead) > mostSecondsApart ? _stepsApart + 1 : 0;
        if (_stepsApart < StepsOfPatience)
        {
            return 0;
        }

        _stepsApart = 0;
        return ahead;
    }
}
