namespace App.Activities.Speaking.Recording;

/// <summary>
/// Finds the voice in a recording while it still goes on. How loud the room is shows by itself: the quietest moments are the
/// room, and what is clearly louder is the child. A cable's hum can be louder than both, so it is also listened to without it.
/// </summary>
public sealed class SpokenPart(int sampleRate)
{
    private const double WindowSeconds = 0.02;
    private const float LeastLoud = 0.006f;
    private const float LouderThanRoom = 2.2f;
    private const float RoomShare = 0.1f;

    // A click of the mouse is shorter.
    private const int FewestLoudWindows = 6;

    // Quieter than two steps of a recording of 16 bits.
    private const float NoVoice = 0.00005f;

    // Of a hum: how much of it is new, and what is left when it was taken away.
    private const float MostNewOfHum = 0.3f;
    private const float MostLeftOfHum = 0.007f;

    // The end of what the game itself has just said.
    private const int EchoWindows = 10;

    private readonly int _windowLength = (int)(sampleRate * WindowSeconds);
    private readonly Hum _hum = new(sampleRate);
    private readonly List<float> _levels = [];
    private readonly List<float> _levelsWithoutHum = [];
    private double _sum;
    private double _offset;
    private double _sumOfNew;
    private double _sumWithoutHum;
    private int _count;
    private int _liveWindows;
    private int _humWindows;
    private (int First, int Last)? _voice;

    /// <summary>Between 0 and 1: how loud it is at this moment.</summary>
    public float Level => _levels.Count == 0 ? 0 : Math.Clamp(MathF.Sqrt(_levels[^1]) * 2, 0, 1);

    /// <summary>Not even the room was heard: there was nothing, or a hum or a last bit of noise in which no voice could be.</summary>
    public bool IsDead => _liveWindows < FewestLoudWindows;

    public bool HasBegun => _voice is not null;

    /// <summary>For how long nothing more has been said. 0 as long as nothing was.</summary>
    public double SecondsOfSilence => _voice is { } voice ? (_levels.Count - 1 - voice.Last) * WindowSeconds : 0;

    /// <summary>From the first to the last sound, in samples.</summary>
    public Range Samples => _voice is { } voice ? (voice.First * _windowLength)..((voice.Last + 1) * _windowLength) : ..;

    public void Hear(ReadOnlySpan<float> samples)
    {
        foreach (var sample in samples)
        {
            _sum += sample * sample;
            _offset += sample;
            _sumWithoutHum += Math.Pow(_hum.TakeFrom(sample, out var isNew), 2);
            _sumOfNew += isNew * isNew;
            if (++_count == _windowLength)
            {
                // Some microphones add the same to every sample, which nobody hears.
                _levels.Add((float)Math.Sqrt(Math.Max(0, (_sum / _count) - Math.Pow(_offset / _count, 2))));
                _levelsWithoutHum.Add((float)Math.Sqrt(_sumWithoutHum / _count));
                var isHum = Math.Sqrt(_sumOfNew / _count) < MostNewOfHum * _levels[^1];
                _humWindows += isHum ? 1 : 0;
                _liveWindows += _levels.Count > EchoWindows && _levelsWithoutHum[^1] > MathF.Max(NoVoice, isHum ? MostLeftOfHum * _levels[^1] : 0) ? 1 : 0;
                (_sum, _offset, _sumOfNew, _sumWithoutHum, _count) = (0, 0, 0, 0, 0);
            }
        }

        _voice = FindVoice();
    }

    private (int First, int Last)? FindVoice()
    {
        // A hum can be louder than the child.
        var heard = _humWindows > RoomShare * _levels.Count ? _levelsWithoutHum : _levels;

        // Before it is ready, a microphone hears nothing at all.
        var room = heard.Where(static level => level > 0).Order().ToArray() is { Length: > 0 } levels ? levels[(int)(levels.Length * RoomShare)] : 0;
        var loud = MathF.Max(LeastLoud, LouderThanRoom * room);
        return heard.Skip(EchoWindows).Count(level => level > loud) < FewestLoudWindows
            ? null
            : (heard.FindIndex(EchoWindows, level => level > loud), heard.FindLastIndex(level => level > loud));
    }
}
