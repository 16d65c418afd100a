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
}
