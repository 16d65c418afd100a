namespace Kivo.Hearing;

/// <summary>
/// Who talks on the telly or next door is much softer than the child, and goes on before and after its word. The recogniser would
/// put both together, so everything around the child's own loud part is made softer still.
/// </summary>
internal static class NearVoice
{
    // A knock is over sooner.
    private const int WindowsOfVoice = 4;

    // So close to a loud sound, soft ones belong to the same word: "f" and "sh" of "fish".
    private const int WindowsBefore = 8;
    private const int WindowsAfter = 12;

    // Talk, and no breath or click. A child that says its second word softly has no talk on both sides.
    private const int FewestWindowsOfTalk = 6;

    // As energy, compared with the child's: 8 and 30 dB less.
    private const float LeastOfChild = 0.16f;
    private const float LeastOfTalk = 0.001f;

    private const float LeftOfTalk = 0.2f;
    private const float FadePerSample = 0.005f;

    /// <returns>The samples themselves where nobody else talks.</returns>
    public static ReadOnlySpan<float> In(ReadOnlySpan<float> samples)
    {
        var levels = Loudness.Of(samples);
        var stretches = Enumerable.Range(0, Math.Max(0, levels.Length - WindowsOfVoice + 1)).Select(i => levels[i..(i + WindowsOfVoice)]);
        var child = stretches.Select(static stretch => stretch.Min()).DefaultIfEmpty().Max();
        var loud = Enumerable.Range(0, levels.Length).Where(i => levels[i] >= LeastOfChild * child).ToArray();
        if (loud.Length == 0 || !IsTalk(levels.Take(loud[0] - WindowsBefore)) || !IsTalk(levels.Skip(loud[^1] + WindowsAfter + 1)))
        {
            return samples;
        }

        var isNear = new bool[levels.Length + 1];
        foreach (var i in loud)
        {
            isNear.AsSpan(Math.Max(0, i - WindowsBefore)..Math.Min(isNear.Length, i + WindowsAfter + 1)).Fill(true);
        }

        var (near, gain) = (samples.ToArray(), 1f);
        for (var i = 0; i < near.Length; i++)
        {
            gain = Math.Clamp(gain + (isNear[i / SoundModel.StepLength] ? FadePerSample : -FadePerSample), LeftOfTalk, 1);
            near[i] *= gain;
        }

        return near;

        bool IsTalk(IEnumerable<float> around) => around.Count(level => level > LeastOfTalk * child) >= FewestWindowsOfTalk;
    }
}
