namespace Zerin.Engine;

/// <summary>
/// Sound that arrives while it plays: that of a video. One thread writes it, the sound device reads it, and the game
/// keeps it in step with the picture.
/// </summary>
internal sealed class StreamTrack(double startSeconds) : Track
{
    // Pictures are unpacked only a few ahead, and the sound comes between them: it never gets this far.
    private const int MostFramesAhead = 2 * SoundMix.SampleRate;

    private readonly short[] _ring = new short[MostFramesAhead * 2];
    private long _written;
    private long _read;
    private long _skipTo;

    private volatile bool _isPaused = true;

    /// <summary>Where it is in the video.</summary>
    public double Seconds => startSeconds + (Math.Max(Volatile.Read(ref _read), _skipTo) / (double)SoundMix.SampleRate);

    public void Play(float gain)
    {
        Gain = gain;
        _isPaused = false;
    }

    /// <summary>Holds its place as soon as it has faded out.</summary>
    public void Pause()
    {
        Gain = 0;
        _isPaused = true;
    }

    /// <summary>Adds samples of one or two channels, side by side.</summary>
    public void Write(ReadOnlySpan<short> samples, int channels)
    {
        var frames = samples.Length / channels;
        for (var i = 0; i < frames; i++)
        {
            var place = (_written + i) % MostFramesAhead * 2;
            _ring[place] = samples[i * channels];
            _ring[place + 1] = samples[(i * channels) + channels - 1];
        }

        Volatile.Write(ref _written, _written + frames);
    }

    public void SkipTo(double seconds) =>
        Volatile.Write(ref _skipTo, (long)((seconds - startSeconds) * SoundMix.SampleRate));

    protected override bool Next(out float left, out float right)
    {
        left = 0;
        right = 0;
        if (_isPaused && IsSilent)
        {
            return true;
        }

        var frame = Math.Max(_read, Volatile.Read(ref _skipTo));
        if (frame < Volatile.Read(ref _written))
        {
            var place = frame % MostFramesAhead * 2;
            left = _ring[place] / 32768f;
            right = _ring[place + 1] / 32768f;
            Volatile.Write(ref _read, frame + 1);
        }

        return true;
    }
}
