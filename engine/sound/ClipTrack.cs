namespace Zerin.Engine;

/// <summary>A clip within the mix, at any pitch.</summary>
internal sealed class ClipTrack(AudioClip clip, double startSeconds) : Track
{
    private readonly int _channels = clip.Channels;
    private readonly int _frameCount = clip.FrameCount;
    private readonly double _framesPerStep = clip.SampleRate / (double)SoundMix.SampleRate;

    // Kept from the first sample on, as the clip may be released while it fades out.
    private short[] _samples = [];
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

        var frame = (int)_frame;
        if (frame >= clip.ReadyFrames)
        {
            return true; // Not unpacked yet.
        }

        if (_samples.Length == 0 && (_samples = clip.Samples).Length == 0)
        {
            return false; // Released before anybody heard it.
        }

        var share = (float)(_frame - frame);
        left = Between(frame, share, 0);
        right = _channels == 1 ? left : Between(frame, share, 1);
        _frame += _framesPerStep * Pitch;
        return true;
    }

    /// <summary>A smooth curve through the four samples around; straight lines would sound harsh.</summary>
    private float Between(int frame, float share, int channel)
    {
        var b = Sample(frame, channel);
        if (share == 0)
        {
            return b;
        }

        var a = Sample(frame - 1, channel);
        var c = Sample(frame + 1, channel);
        var d = Sample(frame + 2, channel);
        var slope = 0.5f * (c - a);
        var bend = a - (2.5f * b) + (2 * c) - (0.5f * d);
        var twist = (0.5f * (d - a)) + (1.5f * (b - c));
        return (((((twist * share) + bend) * share) + slope) * share) + b;
    }

    private float Sample(int frame, int channel)
    {
        if (frame < 0 || frame >= _frameCount)
        {
            if (!Loop)
            {
                return 0;
            }

            frame = (frame + _frameCount) % _frameCount;
        }

        return _samples[(frame * _channels) + channel] / 32768f;
    }
}
