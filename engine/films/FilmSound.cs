namespace Zerin.Engine;

/// <summary>A sound that begins at some second of a film. Who speaks in it moves the mouth.</summary>
internal sealed record FilmSound(AudioClip Clip, double At, float Volume, string? Speaker)
{
    private const double FadeSeconds = 1;

    public double End => At + Clip.Seconds;

    public bool IsReadyToBegin => Clip.FrameCount == 0 || Clip.Samples?.IsReadyAt(Math.Min(Clip.FrameCount, Clip.SampleRate) - 1) != false;

    /// <summary>To be called before the moments from there on are added.</summary>
    public void Prepare(long frame)
    {
        var place = ((double)frame / SoundMix.SampleRate) - At;
        if (place >= 0 && place < Clip.Seconds)
        {
            Clip.Prepare(place);
        }
    }

    /// <summary>Adds this sound's share of a moment, given in frames of the mix. Music that is longer than its film fades with its end.</summary>
    public void AddTo(long frame, double filmSeconds, ref float left, ref float right)
    {
        var seconds = (double)frame / SoundMix.SampleRate;
        var place = seconds - At;
        if (place < 0 || place >= Clip.Seconds)
        {
            return;
        }

        if (Clip.Samples is not { } samples)
        {
            return;
        }

        var exact = place * Clip.SampleRate;
        var first = (int)exact;
        var share = (float)(exact - first);
        var volume = End <= filmSeconds ? Volume : Volume * (float)Math.Clamp((filmSeconds - seconds) / FadeSeconds, 0, 1);
        left += volume * Read(0);
        right += volume * Read(Clip.Channels - 1);

        float Read(int channel) =>
            float.Lerp(samples.At(first, channel), first + 1 < Clip.FrameCount ? samples.At(first + 1, channel) : 0, share);
    }
}
