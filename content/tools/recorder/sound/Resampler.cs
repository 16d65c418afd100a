namespace ContentPack.Recorder.Sound;

/// <summary>The same sound at another rate of samples.</summary>
internal static class Resampler
{
    /// <summary>How many waves of the filter lie on each side. More would be sharper, and slower.</summary>
    private const int Waves = 24;

    public static float[] Change(ReadOnlySpan<float> samples, double from, double to)
    {
        // Only what both rates can carry.
        var cut = Math.Min(1, to / from) * 0.95;
        var reach = Waves / cut;
        var result = new float[(int)(samples.Length * to / from)];
        for (var i = 0; i < result.Length; i++)
        {
            var at = i * from / to;
            var sum = 0.0;
            for (var k = Math.Max(0, (int)Math.Ceiling(at - reach)); k <= Math.Min(samples.Length - 1, (int)(at + reach)); k++)
            {
                var x = k - at;
                var window = Math.Cos(Math.PI * x / (2 * reach));
                sum += samples[k] * window * window * Sinc(cut * x);
            }

            result[i] = (float)(sum * cut);
        }

        return result;
    }

    private static double Sinc(double x) => Math.Abs(x) < 1e-9 ? 1 : Math.Sin(Math.PI * x) / (Math.PI * x);
}
