namespace ContentPack.Recorder.Sound;

/// <summary>
/// A breath, as in "f", has no tune: small pieces of it that follow each other by chance are the same breath, as long as one
/// likes. A single piece again and again would buzz.
/// </summary>
internal static class Breath
{
    private const double PieceSeconds = 0.01;

    /// <summary>In Hz. Below it is the voice, where a sound has one; above it the breath.</summary>
    private const double Border = 800;

    /// <param name="breath">A moment of it.</param>
    /// <param name="count">Samples that are wanted.</param>
    /// <param name="rate">Samples in a second.</param>
    public static float[] Hold(ReadOnlySpan<float> breath, int count, float rate)
    {
        var chance = new Random(count); // The same sound always gives the same file.
        var size = Math.Min(breath.Length, (int)(PieceSeconds * rate));
        var held = new float[count + (2 * size)];
        for (var start = 0; start < count + size; start += size / 4)
        {
            var (from, sign) = (chance.Next(breath.Length - size + 1), chance.Next(2) == 0 ? 1 : -1);
            for (var i = 0; i < size; i++)
            {
                held[start + i] += sign * breath[from + i] * (0.5f - (0.5f * MathF.Cos(2 * MathF.PI * i / size)));
            }
        }

        return held[size..(size + count)];
    }

    /// <summary>The voice of one sound with the breath of another one, as in "z".</summary>
    public static float[] Under(ReadOnlySpan<float> voice, ReadOnlySpan<float> breath, float rate)
    {
        var (low, lowBreath) = (Below(voice, rate), Below(breath, rate));
        var both = new float[voice.Length];
        for (var i = 0; i < both.Length; i++)
        {
            both[i] = low[i] + breath[i] - lowBreath[i];
        }

        return both;
    }

    private static float[] Below(ReadOnlySpan<float> samples, float rate)
    {
        var share = (float)(1 - Math.Exp(-2 * Math.PI * Border / rate));
        var (once, twice, below) = (0f, 0f, new float[samples.Length]);
        for (var i = 0; i < samples.Length; i++)
        {
            once += share * (samples[i] - once);
            below[i] = twice += share * (once - twice);
        }

        return below;
    }
}
