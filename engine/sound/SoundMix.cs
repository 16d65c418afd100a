namespace Zerin.Engine;

/// <summary>Adds up all tracks that sound now. The sound device asks for them on a thread of its own.</summary>
internal sealed class SoundMix
{
    public const int SampleRate = 48000;

    private const int StepsUntilUnheard = 30;

    // Several loud sounds together are turned down for a moment, or they would crackle; a lone one passes unchanged.
    private const float Loudest = 0.97f;
    private const float RecoverySeconds = 0.15f;
    private const float RecoveryPerFrame = 1 / (RecoverySeconds * SampleRate);

    private readonly List<Track> _tracks = [];
    private int _stepsSinceAsked = StepsUntilUnheard;
    private float _gain = 1;

    /// <summary>A device has asked for sound lately.</summary>
    public bool IsHeard => Volatile.Read(ref _stepsSinceAsked) < StepsUntilUnheard;

    public void Step()
    {
        if (Interlocked.Increment(ref _stepsSinceAsked) < StepsUntilUnheard)
        {
            return;
        }

        Volatile.Write(ref _stepsSinceAsked, StepsUntilUnheard);
        lock (_tracks)
        {
            _tracks.RemoveAll(static track => track.IsReleased);
        }
    }

    public void Add(Track track)
    {
        lock (_tracks)
        {
            _tracks.Add(track);
        }
    }

    /// <summary>Gives the next pairs for left and right.</summary>
    public void Fill(Memory<float> pairs)
    {
        Volatile.Write(ref _stepsSinceAsked, 0);
        var target = pairs.Span;
        target.Clear();
        lock (_tracks)
        {
            for (var i = _tracks.Count - 1; i >= 0; i--)
            {
                if (!_tracks[i].AddTo(target))
                {
                    _tracks.RemoveAt(i);
                }
            }
        }

        KeepBelowLoudest(target);
    }

    private void KeepBelowLoudest(Span<float> pairs)
    {
        for (var i = 0; i < pairs.Length; i += 2)
        {
            var peak = MathF.Max(MathF.Abs(pairs[i]), MathF.Abs(pairs[i + 1]));
            _gain = MathF.Min(_gain + ((1 - _gain) * RecoveryPerFrame), Loudest / MathF.Max(peak, Loudest));
            pairs[i] *= _gain;
            pairs[i + 1] *= _gain;
        }
    }
}
