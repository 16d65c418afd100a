using Zerin.Engine;

namespace App.SpeechActivities;

/// <summary>All friends say the same, not quite at the same time.</summary>
internal static class Chorus
{
    private const float Softer = 0.55f;

    // The first speaks as it was recorded, one is small and one is large.
    private static readonly float[] Heights = [1, 1.16f, 0.88f];

    public static AudioClip Of(AudioClip voice)
    {
        var samples = new float[(int)(voice.Length * voice.SampleRate) * voice.Channels];
        voice.ReadSamples(samples);
        var together = new float[(int)(samples.Length / Heights.Min())];
        foreach (var height in Heights)
        {
            for (var i = 0; (int)(i * height) < samples.Length && i < together.Length; i++)
            {
                together[i] += Softer * samples[(int)(i * height)];
            }
        }

        return AudioClip.FromSamples("chorus", together, voice.SampleRate, voice.Channels);
    }
}
