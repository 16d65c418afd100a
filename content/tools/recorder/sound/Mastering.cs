namespace ContentPack.Recorder.Sound;

/// <summary>Brings a recording to the loudness of all others, without clipping.</summary>
internal static class Mastering
{
    public const double Lufs = -16;

    /// <summary>A short "t" as loud as a word would be a bang.</summary>
    public const double LettersLufs = -20;

    /// <summary>Ogg mostly adds up to half a decibel; what is heard stays below -1.</summary>
    public static readonly float Ceiling = MathF.Pow(10, -2f / 20);

    /// <summary>How loud a line is to be heard.</summary>
    public static double LufsOf(string text) => text.StartsWith('/') ? LettersLufs : Lufs;

    public static float[] Master(float[] samples, double lufs = Lufs)
    {
        for (var round = 0; round < 3; round++)
        {
            samples = Turn(samples, lufs - Loudness.Of(samples), Ceiling);
        }

        return samples;
    }

    /// <summary>Louder or softer, with all peaks below the ceiling.</summary>
    public static float[] Turn(float[] samples, double decibels, float ceiling)
    {
        var gain = (float)Math.Pow(10, decibels / 20);
        float[] turned = [.. samples.Select(sample => sample * gain)];
        if (turned.Max(MathF.Abs) > ceiling)
        {
            Limit(turned, ceiling);
        }

        return turned;
    }

    /// <summary>Turns down short peaks smoothly: 2 ms ahead of them, 60 ms after.</summary>
    private static void Limit(float[] samples, float ceiling)
    {
        const int Ahead = SoundFile.Rate / 500;
        var release = 1 - MathF.Exp(-1 / (0.06f * SoundFile.Rate));
        var wanted = samples.Select(sample => Math.Min(1, ceiling / Math.Max(MathF.Abs(sample), 1e-9f))).ToArray();
        var gains = new float[samples.Length];
        var now = 1f;
        for (var i = 0; i < samples.Length; i++)
        {
            var lowest = 1f;
            foreach (var gain in wanted.AsSpan(Math.Max(0, i - Ahead)..Math.Min(samples.Length, i + Ahead + 1)))
            {
                lowest = Math.Min(lowest, gain);
            }

            now = lowest < now ? lowest : now + ((lowest - now) * release);
            gains[i] = now;
        }

        // A gain that jumps would be heard.
        const int Soft = Ahead / 2;
        for (var i = 0; i < samples.Length; i++)
        {
            var near = gains.AsSpan(Math.Max(0, i - Soft)..Math.Min(samples.Length, i + Soft + 1));
            var sum = 0f;
            foreach (var gain in near)
            {
                sum += gain;
            }

            samples[i] *= sum / near.Length;
        }
    }
}
