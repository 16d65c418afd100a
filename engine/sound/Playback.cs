namespace Zerin.Engine;

/// <summary>
/// One clip on its way. Its clock follows the steps of the game, so that it is right without a sound device; what is
/// heard is kept beside it.
/// </summary>
internal sealed class Playback(AudioClip clip, double startSeconds, float volume, float fadeSeconds)
{
    // Sums of 32-bit step lengths miss round lengths by a hair.
    private const double ToleranceSeconds = 0.0001;

    private readonly double _length = clip.Seconds;
    private ClipTrack? _track;
    private Tether _tether = new(mostSecondsApart: 0.25);

    public AudioClip Clip => clip;
    public double StartedAt { get; } = Game.Current.Now;
    public bool IsPaused { get; private set; }
    public double Seconds { get; private set; } = startSeconds;

    /// <summary>Time that passed before the first step: a sound that starts late in a step ends no later.</summary>
    public float SecondsOwed { get; set; }

    /// <summary>Moves on by one step. False when it has ended.</summary>
    public bool Advance(SoundMix mix, float stepSeconds, float gain, float pitch, bool loop)
    {
        if (!clip.IsAlive)
        {
            Stop();
            return false;
        }

        if (IsPaused)
        {
            return true;
        }

        if (_track is null)
        {
            _track = new ClipTrack(clip, Seconds) { FadeSeconds = fadeSeconds, BeginsSoftly = Seconds > 0 };
            mix.Add(_track);
        }

        _track.Gain = gain * volume;
        _track.Pitch = pitch;
        _track.Loop = loop;
        Seconds += (stepSeconds + SecondsOwed) * pitch;
        SecondsOwed = 0;
        if (Seconds > _length - ToleranceSeconds)
        {
            if (!loop)
            {
                _track.PlayOut();
                return false;
            }

            Seconds = Math.Max(0, Seconds - _length) % _length;
        }

        StayTogether(_track, mix.IsHeard, loop);
        return true;
    }

    public void Seek(double seconds)
    {
        Seconds = seconds;
        Silence();
    }

    public void Pause()
    {
        IsPaused = true;
        Silence();
    }

    public void Resume() => IsPaused = false;

    public void Stop() => Silence();

    private void StayTogether(ClipTrack track, bool isHeard, bool loop)
    {
        if (!isHeard)
        {
            track.Seconds = Seconds;
            return;
        }

        clip.Prepare(track.Seconds);
        var ahead = _tether.Pull(Seconds, track.Seconds, loop ? _length : double.PositiveInfinity);
        if (ahead > 0)
        {
            Silence(); // The device hung: the next step starts a new track at the right place.
        }
        else if (ahead < 0)
        {
            Seconds = Math.Min(track.Seconds, _length); // The game hung while the sound went on.
        }
    }

    private void Silence()
    {
        _track?.FadeOut();
        _track = null;
    }
}
