namespace Zerin.Engine;

/// <summary>
/// Plays one clip, and any number of short ones on top of it. Goes on while the window has no focus, and ends when its
/// node is switched off.
/// </summary>
public sealed class AudioSource : Component
{
    private readonly List<Playback> _oneShots = [];
    private AudioClip? _clip;
    private Playback? _main;
    private double? _nextStart;

    /// <summary>Another clip ends the one that plays.</summary>
    public AudioClip? Clip
    {
        get => _clip;
        set
        {
            if (_clip != value)
            {
                EndMain();
                _clip = value;
            }
        }
    }

    public bool Loop { get; set; }

    /// <summary>Seconds from the clip's start. Written while silent, the next Play or UnPause starts there.</summary>
    public float Time
    {
        get => (float)Seconds;
        set => Seconds = value;
    }

    /// <summary>The same place counted in samples of one channel.</summary>
    public int SamplePosition
    {
        get => (int)((Seconds * (_clip?.SampleRate ?? 0)) + 0.001);
        set => Seconds = _clip is null ? 0 : value / (double)_clip.SampleRate;
    }

    /// <summary>Speed as a factor; changes the height of the sound too.</summary>
    public float Pitch { get; set; } = 1;
    public float Volume { get; set; } = 1;
    public bool Mute { get; set; }

    /// <summary>How softly a sound ends that is broken off, and sets in halfway.</summary>
    public float FadeSeconds { get; set; } = 0.005f;

    /// <summary>Null plays straight to the master.</summary>
    public MixerGroup? Group { get; set; }

    /// <summary>Counts one-shots too.</summary>
    public bool IsPlaying
    {
        get
        {
            foreach (var oneShot in _oneShots)
            {
                if (!oneShot.IsPaused)
                {
                    return true;
                }
            }

            return _main is { IsPaused: false };
        }
    }

    /// <summary>How loud its clip is at this moment, from 0 to 1, whatever the volume: a mouth can follow it.</summary>
    public float Loudness => _main is { IsPaused: false } main ? main.Clip.LoudnessAt(main.Seconds) : 0;

    internal Playback? Main => _main;
    internal IReadOnlyList<Playback> OneShots => _oneShots;

    /// <summary>The loudness of all it plays, as a factor.</summary>
    internal float Gain => Mute ? 0 : Math.Max(0, Volume) * AudioMixer.Default.GainOf(Group);

    private double Seconds
    {
        get => _main?.Seconds ?? _nextStart ?? 0;
        set
        {
            var seconds = Math.Max(0, value);
            if (_main is not null && seconds < _main.Clip.Seconds)
            {
                _main.Seek(seconds);
                return;
            }

            EndMain();
            _nextStart = seconds;
        }
    }

    /// <summary>Starts at the time written since it last fell silent; from the beginning if it still plays.</summary>
    public void Play()
    {
        var start = _nextStart ?? 0;
        EndMain();
        StartMain(start);
    }

    /// <summary>Ends everything it plays, one-shots too.</summary>
    public void Stop()
    {
        EndMain();
        foreach (var oneShot in _oneShots)
        {
            oneShot.Stop();
        }

        _oneShots.Clear();
    }

    public void Pause()
    {
        _main?.Pause();
        foreach (var oneShot in _oneShots)
        {
            oneShot.Pause();
        }
    }

    /// <summary>Goes on after a pause. A silent source starts only if a time was written before.</summary>
    public void UnPause()
    {
        _main?.Resume();
        foreach (var oneShot in _oneShots)
        {
            oneShot.Resume();
        }

        if (_nextStart is { } start)
        {
            StartMain(start);
        }
    }

    /// <summary>Plays a clip on top; leaves Clip and Loop alone.</summary>
    public void PlayOneShot(AudioClip? clip, float volume = 1)
    {
        if (Start(clip, 0, volume) is { } oneShot)
        {
            _oneShots.Add(oneShot);
        }
    }

    protected internal override void OnDisable() => Stop();

    /// <summary>Moves on by one step. False when all has ended.</summary>
    internal bool Step(SoundMix mix, float stepSeconds)
    {
        var gain = Gain;
        var pitch = Math.Max(0, Pitch);
        if (_main is not null && !_main.Advance(mix, stepSeconds, gain, pitch, Loop))
        {
            _main = null;
        }

        for (var i = _oneShots.Count - 1; i >= 0; i--)
        {
            if (!_oneShots[i].Advance(mix, stepSeconds, gain, pitch, loop: false))
            {
                _oneShots.RemoveAt(i);
            }
        }

        return _main is not null || _oneShots.Count > 0;
    }

    private void StartMain(double seconds)
    {
        // A start past the end stays where it is: reading 0 there would make its caller start it again.
        if (Start(_clip, seconds, volume: 1) is { } main)
        {
            _main = main;
            _nextStart = null;
        }
        else if (seconds > 0)
        {
            _nextStart = seconds;
        }
    }

    private void EndMain()
    {
        _main?.Stop();
        _main = null;
        _nextStart = null;
    }

    private Playback? Start(AudioClip? clip, double seconds, float volume) =>
        clip is { IsAlive: true } && seconds < clip.Seconds && IsActive
            ? Game.Current.Sounds.Begin(this, new Playback(clip, seconds, volume, FadeSeconds))
            : null;
}
