namespace Zerin.Engine;

/// <summary>A sound that begins at some second of a film. Who speaks in it moves the mouth.</summary>
internal sealed record FilmSound(AudioClip Clip, double At, float Volume, string? Speaker)
{
    public double End => At + Clip.Seconds;

    public bool IsReadyToBegin => Clip.ReadyFrames >= Math.Min(Clip.FrameCount, Clip.SampleRate);

    /// <summary>Adds this sound's share of a moment, given in frames of the mix.</summary>
    public void AddTo(long frame, ref float left, ref float right)
    {
        var place = ((double)frame / SoundMix.SampleRate) - At;
        if (place < 0 || place >= Clip.Seconds)
        {
            return;
        }

        var (samples, channels) = (Clip.Samples, Clip.Channels);
        var exact = place * Clip.SampleRate;
        var first = (int)exact;
        var share = (float)(exact - first);
        left += Volume * Read(0);
        right += Volume * Read(channels - 1);

        float Read(int channel)
        {
            var at = (first * channels) + channel;
            var next = at + channels;
            return at >= samples.Length ? 0 : float.Lerp(samples[at], next < samples.Length ? samples[next] : 0, share) / 32768;
        }
    }
}
