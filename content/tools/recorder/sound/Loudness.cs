namespace ContentPack.Recorder.Sound;

/// <summary>How loud a recording is to the ear, after ITU-R BS.1770.</summary>
internal static class Loudness
{
    private const int Rate = SoundFile.Rate;
    private const int Block = Rate * 2 / 5;
    private const int Step = Rate / 10;

    /// <summary>
    /// In LUFS, as heard from two loudspeakers. Silence is added around the sound, so that short ones count too.
    /// </summary>
    public static double Of(ReadOnlySpan<float> samples)
    {
        var padded = new double[samples.Length + (2 * Block)];
        for (var i = 0; i < samples.Length; i++)
        {
            padded[Block + i] = samples[i];
        }

        WithoutRumble().Run(padded);
        Presence().Run(padded);
        var blocks = Enumerable.Range(0, (padded.Length - Block) / Step)
            .Select(step => 2 * padded.AsSpan(step * Step, Block).ToArray().Average(static value => value * value))
            .Where(static power => power > Math.Pow(10, (-70 + 0.691) / 10)).ToArray();
        var quiet = blocks.DefaultIfEmpty().Average() / 10;
        var heard = blocks.Where(power => power > quiet).DefaultIfEmpty(1e-9).Average();
        return -0.691 + (10 * Math.Log10(heard));
    }

    /// <summary>A shelf above 1.5 kHz, where the ear hears well.</summary>
    private static Filter Presence()
    {
        var (high, q, k) = (Math.Pow(10, 3.999843853973347 / 20), 0.7071752369554196, Math.Tan(Math.PI * 1681.974450955533 / Rate));
        var band = Math.Pow(high, 0.4996667741545416);
        return new Filter(high + (band * k / q) + (k * k), 2 * ((k * k) - high), high - (band * k / q) + (k * k), k, q);
    }

    private static Filter WithoutRumble() => new(1, -2, 1, Math.Tan(Math.PI * 38.13547087602444 / Rate), 0.5003270373238773);

    /// <summary>Weighs the last three samples, and its own last two.</summary>
    private sealed class Filter(double now, double last, double before, double k, double q)
    {
        // The pass below has its weights as they are, the shelf in relation to this.
        private readonly double _all = 1 + (k / q) + (k * k);

        public void Run(double[] samples)
        {
            var scale = now == 1 ? 1 : _all;
            var (a1, a2) = (2 * ((k * k) - 1) / _all, (1 - (k / q) + (k * k)) / _all);
            var (x1, x2, y1, y2) = (0.0, 0.0, 0.0, 0.0);
            for (var i = 0; i < samples.Length; i++)
            {
                var x = samples[i];
                var y = (((now * x) + (last * x1) + (before * x2)) / scale) - (a1 * y1) - (a2 * y2);
                (x2, x1, y2, y1) = (x1, x, y1, y);
                samples[i] = y;
            }
        }
    }
}
