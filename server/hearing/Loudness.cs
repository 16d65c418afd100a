namespace Kivo.Hearing;

/// <summary>How loud it is at each moment.</summary>
internal static class Loudness
{
    // As energy: 20 dB softer than the loudest moment nobody speaks, and in a loud room where it is hardly louder than in its quietest tenth.
    private const float MostOfLoudest = 0.01f;
    private const float MostOfLoudestInNoise = 0.1f;
    private const float MostOfRoom = 3;

    /// <returns>The energy of each of the model's steps.</returns>
    public static float[] Of(ReadOnlySpan<float> samples)
    {
        var levels = new float[samples.Length / SoundModel.StepLength];
        for (var i = 0; i < levels.Length * SoundModel.StepLength; i++)
        {
            levels[i / SoundModel.StepLength] += samples[i] * samples[i];
        }

        return levels;
    }

    /// <returns>For each of the model's steps whether nobody speaks. What it heard doesn't tell: of a long "i" that is the beginning only.</returns>
    public static bool[] FindQuiet(ReadOnlySpan<float> samples, int steps)
    {
        var levels = Of(samples);
        var loudest = levels.DefaultIfEmpty().Max();
        var room = levels.Order().ElementAtOrDefault(levels.Length / 10);
        var most = Math.Max(MostOfLoudest * loudest, Math.Min(MostOfLoudestInNoise * loudest, MostOfRoom * room));
        return [.. Enumerable.Range(-SoundModel.StepsBefore, steps).Select(step => step < 0 || step >= levels.Length || levels[step] <= most)];
    }
}
