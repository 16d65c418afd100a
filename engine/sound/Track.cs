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
    private float _presence = 1;
    private volatile bool _isFadingOut;

    /// <summary>Wanted loudness as a factor.</summary>
    public float Gain { get; set; }

    /// <summary>How long it takes to fade out when it is broken off.</summary>
    public float FadeSeconds { get; init; } = LongestRampSeconds;

    /// <summary>Fades in as slowly as it would fade out.</summary>
    public bool BeginsSoftly { init => _presence = value ? 0 : 1; }

    /// <summary>Nobody directs it any more: it plays out, or fades out.</summary>
    public bool IsReleased { get; private set; }

    /// <summary>What it adds now can't be heard.</summary>
    protected bool IsSilent => _gain == 0;

    public void FadeOut()
    {
        _isFadingOut = true;
        IsReleased = true;
    }

    public void PlayOut() => IsReleased = true;

    /// <summary>Adds its next samples to pairs for left and right. False when it is over.</summary>
    public bool AddTo(Span<float> pairs)
    {
        var fadePerFrame = (_isFadingOut ? -1 : 1) / (FadeSeconds * SoundMix.SampleRate);
        for (var i = 0; i < pairs.Length; i += 2)
        {
            if (!Next(out var left, out var right))
            {
                return false;
            }

            _gain += Math.Clamp(Gain - _gain, -GainPerFrame, GainPerFrame);
            _presence = Math.Clamp(_presence + fadePerFrame, 0, 1);
            pairs[i] += left * _gain * _presence;
            pairs[i + 1] += right * _gain * _presence;
        }

        return !_isFadingOut || _presence > 0;
    }

    protected abstract bool Next(out float left, out float right);
}
