namespace Zerin.Engine;

/// <summary>
/// One sound within the mix. The game directs it from the frame loop, the sound device reads it from its own thread.
/// Its loudness never jumps, so that nothing clicks.
/// </summary>
internal abstract class Track
{
    private const float LongestRampSeconds = 0.005f;
    private const float GainPerFrame = 1 / (LongestRampSeconds * SoundMix.SampleRate);

    private float _gain;

    /// <summary>Wanted loudness as a factor.</summary>
    public float Gain { get; set; }

    /// <summary>Nobody directs it any more: it plays out, or fades when its gain is 0.</summary>
    public bool IsReleased { get; private set; }

    /// <summary>What it adds now can't be heard.</summary>
    protected bool IsSilent => _gain == 0;

    public void FadeOut()
    {
        Gain = 0;
        IsReleased = true;
    }

    public void PlayOut() => IsReleased = true;

    /// <summary>Adds its next samples to pairs for left and right. False when it is over.</summary>
    public bool AddTo(Span<float> pairs)
    {
        for (var i = 0; i < pairs.Length; i += 2)
        {
            if (!Next(out var left, out var right))
            {
                return false;
            }

            _gain += Math.Clamp(Gain - _gain, -GainPerFrame, GainPerFrame);
            pairs[i] += left * _gain;
            pairs[i + 1] += right * _gain;
        }

        return !IsReleased || Gain > 0 || _gain > 0;
    }

    protected abstract bool Next(out float left, out float right);
}
