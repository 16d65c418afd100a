namespace Zerin.Engine;

/// <summary>Adds up all tracks that sound now. The sound device asks for them on a thread of its own.</summary>
internal sealed class SoundMix
{
    public const int SampleRate = 48000;

    private const int StepsUntilUnheard = 30;

    // Several loud sounds together bend softly below full level; a lone one passes unchanged.
    private const float BendsAbove = 0.9f;

    private readonly List<Track> _tracks = [];
    private int _stepsSinceAsked = StepsUntilUnheard;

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

        foreach (ref var sample in target)
        {
            if (MathF.Abs(sample) > BendsAbove)
            {
                const float Room = 1 - BendsAbove;
                sample = MathF.CopySign(BendsAbove + (Room * MathF.Tanh((MathF.Abs(sample) - BendsAbove) / Room)), sample);
            }
        }
    }
}
