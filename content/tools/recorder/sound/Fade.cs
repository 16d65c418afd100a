namespace ContentPack.Recorder.Sound;

/// <summary>Soft beginnings and ends, so that nothing clicks.</summary>
internal static class Fade
{
    public static void In(Span<float> samples, int count) => In(samples[..Math.Min(count, samples.Length)]);

    public static void In(Span<float> samples)
    {
        for (var i = 0; i < samples.Length; i++)
        {
            samples[i] *= i / (float)samples.Length;
        }
    }

    public static void Out(Span<float> samples, int count) => Out(samples[^Math.Min(count, samples.Length)..]);

    public static void Out(Span<float> samples)
    {
        for (var i = 0; i < samples.Length; i++)
        {
            var left = 1 - (i / (float)samples.Length);
            samples[i] *= left * left;
        }
    }

    /// <summary>One sound goes over into the next.</summary>
    /// <param name="count">Samples in which both are heard.</param>
    public static float[] Into(float[] before, float[] after, int count)
    {
        count = Math.Min(count, Math.Min(before.Length, after.Length));
        var both = new float[before.Length + after.Length - count];
        before.CopyTo(both, 0);
        for (var i = 0; i < after.Length; i++)
        {
            var share = i < count ? i / (float)count : 1;
            both[before.Length - count + i] = (both[before.Length - count + i] * (1 - share)) + (after[i] * share);
        }

        return both;
    }
}
