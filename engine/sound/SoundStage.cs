namespace Zerin.Engine;

/// <summary>Keeps the clocks of all sources that play, with or without a device that can be heard.</summary>
internal sealed class SoundStage : IDisposable
{
    private const int StepsUntilMissed = 3 * 60;
    private const int LongestPause = 8 * StepsUntilMissed;

    private readonly List<AudioSource> _sources = [];
    private long _lastStep = -1;

    // The first picture comes first.
    private long _askAt = 3;
    private long _pause = StepsUntilMissed;

    public SoundMix Mix { get; } = new();

    /// <summary>There is no loudspeaker now.</summary>
    public bool IsMute { get; private set; }

    /// <summary>All that sounds now, in the order of its sources.</summary>
    public IEnumerable<SoundingClip> Sounding =>
        Playing.Select(static now => new SoundingClip(now.Playback.Clip.Name, now.Source.Group?.Name ?? "Master", now.Playback.StartedAt, now.Source.Gain));

    /// <summary>The sentences that are said or sung now.</summary>
    public IEnumerable<string> Said =>
        from now in Playing
        where now.Source.Group?.Name == "Voice" || now.Playback.Clip.Words.Count > 0
        select now.Playback.Clip.SentenceAt(now.Playback.Seconds);

    private IEnumerable<(AudioSource Source, Playback Playback)> Playing =>
        from source in _sources
        from playback in source.Main is null ? source.OneShots : source.OneShots.Prepend(source.Main)
        where !playback.IsPaused
        select (source, playback);

    public Playback Begin(AudioSource source, Playback playback)
    {
        var game = Game.Current;
        playback.SecondsOwed = _lastStep == game.StepCount ? game.DeltaTime : 0;
        if (!_sources.Contains(source))
        {
            _sources.Add(source);
        }

        return playback;
    }

    public void Step(float seconds)
    {
        _lastStep = Game.Current.StepCount;
        FindDevice();
        Mix.Step();
        AudioMixer.Default.Step(Game.Current.Videos.IsAnySpeaking || _sources.Exists(static source => source.Group?.Name == "Voice" && source.IsPlaying), seconds);
        for (var i = _sources.Count - 1; i >= 0; i--)
        {
            if (!_sources[i].Step(Mix, seconds))
            {
                _sources.RemoveAt(i);
            }
        }
    }

    /// <summary>To be called when a loudspeaker has gone, or whoever serves them: there may be another one.</summary>
    public void AskForDevice() => _askAt = _lastStep;

    public void Dispose() => _sources.Clear();

    /// <summary>A sound server that starts again says nothing; it just asks for no more sound. While there is none, the pauses grow to half a minute.</summary>
    private void FindDevice()
    {
        if (_lastStep >= _askAt)
        {
            IsMute = !Game.Current.Devices.Sound.Start(SoundMix.SampleRate, Mix.Fill);
            (_askAt, _pause) = (_lastStep + _pause, Math.Min(2 * _pause, LongestPause));
        }
        else if (Mix.IsHeard)
        {
            (IsMute, _askAt, _pause) = (false, _lastStep + StepsUntilMissed, StepsUntilMissed);
        }
    }
}
