namespace Zerin.Engine;

/// <summary>A clip within the mix, at any pitch.</summary>
internal sealed class ClipTrack(AudioClip clip, double startSeconds) : Track
{
    private readonly int _frameCount = clip.FrameCount;
    private readonly double _framesPerStep = clip.SampleRate / (double)SoundMix.SampleRate;

    // Kept from the first sample on, as the clip may be released while it fades out.
    private ClipSamples? _samples;
    private double _frame = startSeconds * clip.SampleRate;

    public float Pitch { get; set; } = 1;
    public bool Loop { get; set; }

    /// <summary>Where it is. To be set only while nobody hears it, or it clicks.</summary>
    public double Seconds
    {
        get => Volatile.Read(ref _frame) / clip.SampleRate;
        set => Volatile.Write(ref _frame, value * clip.SampleRate);
    }

    protected override bool Next(out float left, out float right)
    {
        left = 0;
        right = 0;
        if (_frame >= _frameCount)
        {
            if (!Loop || _frameCount == 0)
            {
                return false;
            }

            _frame %= _frameCount;
        }

        _samples ??= clip.Samples;
        if (_samples is null)
        {
            return false; // Released before anybody heard it.
        }

        var frame = (int)_frame;
        if (!_samples.IsReadyAt(frame))
        {
            return true; // Not unpacked yet.
        }

        var share = (float)(_frame - frame);
        left = Between(_samples, frame, share, 0);
        right = clip.Channels == 1 ? left : Between(_samples, frame, share, 1);
        _frame += _framesPerStep * Pitch;
        return true;
    }

    /// <summary>A smooth curve through the four samples around; straight lines would sound harsh.</summary>
    private float Between(ClipSamples samples, int frame, float share, int channel)
    {
        var b = Sample(samples, frame, channel);
        if (share == 0)
        {
            return b;
        }

        var a = Sample(samples, frame - 1, channel);
        var c = Sample(samples, frame + 1, channel);
        var d = Sample(samples, frame + 2, channel);
        var slope = 0.5f * (c - a);
        var bend = a - (2.5f * b) + (2 * c) - (0.5f * d);
        var twist = (0.5f * (d - a)) + (1.5f * (b - c));
        return (((((twist * share) + bend) * share) + slope) * share) + b;
    }

    private float Sample(ClipSamples samples, int frame, int channel)
    {
        if (frame < 0 || frame >= _frameCount)
        {
            if (!Loop)
            {
                return 0;
            }

            frame = (frame + _frameCount) % _frameCount;
        }

        return samples.At(frame, channel);
    }
}
