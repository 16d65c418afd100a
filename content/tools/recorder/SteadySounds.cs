using ContentPack.Recorder.Hearing;
using ContentPack.Recorder.Sound;
using ContentPack.Recorder.Voice;
using ContentPack.Speech;

namespace ContentPack.Recorder;

/// <summary>
/// Consonants on which one can stay, as the narrator has them at the beginning of "vin", "thin" and "lin". Held alone, they would be
/// the noise of a room for the recogniser, and a puzzle for children: so a trace of what stands beside them in the word stays. The
/// held part is compared with all of these beginnings.
/// </summary>
internal sealed class SteadySounds(VoiceModel model)
{
    private const string All = "vzfθsðʃhmnlɹŋ";

    /// <summary>Only breath.</summary>
    private const string Voiceless = "fθsʃh";

    /// <summary>Voice and breath.</summary>
    private const string Voiced = "vzð";

    /// <summary>How many shapes of the mouth of a breath are mixed. The more, the smoother; the fewer, the purer.</summary>
    private static readonly int[] BreathShapes = [1, 2, 3];

    /// <summary>How many shapes of the mouth are heard before and after the held one.</summary>
    private static readonly (int Before, int After)[] Traces = [(0, 8), (3, 8), (0, 10), (0, 14), (3, 14), (0, 18), (0, 0), (8, 0), (10, 0), (14, 0)];

    /// <summary>Of the moments of a recording. The others may come near to another sound.</summary>
    private const double Sure = 0.85;

    private readonly Speaker _speaker = new(model, Recordings.Narrator);
    private readonly Lazy<Dictionary<char, Beginning>> _beginnings = new(() => Read(new Speaker(model, Recordings.Narrator)));

    public static bool Has(string signs) => signs is [var sign] && All.Contains(sign);

    /// <summary>By how many dB nearly every moment of a recording is nearer to this sound than to any other. Below 0 another is heard.</summary>
    public double LeadOf(string signs, ReadOnlySpan<float> samples)
    {
        // The first and the last moments come and go.
        var colours = SoundColour.Of(samples[(samples.Length / 12)..^(samples.Length / 5)]);
        double[] leads = [.. colours.Select(colour => _beginnings.Value.Where(pair => pair.Key != signs[0]).Min(pair => pair.Value.Colour.DistanceTo(colour)) - _beginnings.Value[signs[0]].Colour.DistanceTo(colour)).Order()];
        return leads.Length == 0 ? double.NegativeInfinity : leads[(int)((1 - Sure) * leads.Length)];
    }

    /// <summary>All ways to stay on a sound, at the speaker's rate.</summary>
    public IEnumerable<float[]> Hold(string signs, double seconds)
    {
        var (_, said, place, _) = _beginnings.Value[signs[0]];
        var shape = (int)place;
        return from held in HoldAlone(signs, seconds).ToArray()
               from trace in Traces
               from loudness in trace.After > 0 ? (float[])[1, 0.5f] : [1]
               let before = said.Samples.AsSpan(Math.Max(0, shape - trace.Before) * Speaker.ShapeSamples, Math.Min(shape, trace.Before) * Speaker.ShapeSamples).ToArray()
               let after = said.Samples.AsSpan(shape * Speaker.ShapeSamples, trace.After * Speaker.ShapeSamples).ToArray()
               select Fade.Into(Fade.Into(before, held, Speaker.ShapeSamples / 2), [.. after.Select(sample => sample * loudness)], Speaker.ShapeSamples / 2);
    }

    private IEnumerable<float[]> HoldAlone(string signs, double seconds)
    {
        var (syllable, said, shape, _) = _beginnings.Value[signs[0]];
        var count = (int)(seconds * Speaker.ShapesASecond);
        var breaths = BreathShapes.Select(shapes =>
            Breath.Hold(said.Samples.AsSpan(((int)shape - shapes) * Speaker.ShapeSamples, (shapes + 1) * Speaker.ShapeSamples), count * Speaker.ShapeSamples, _speaker.Rate));
        if (Voiceless.Contains(signs[0]))
        {
            return breaths;
        }

        float[][] voices = [.. ((float[])[shape, shape - 1]).Select(rest => _speaker.Hold(syllable, Speaker.Calm(said, rest - 1, rest), rest - 1, rest, count))];
        return Voiced.Contains(signs[0]) ? breaths.Select(breath => Breath.Under(voices[0], breath, _speaker.Rate)).Append(voices[0]) : voices;
    }

    private static Dictionary<char, Beginning> Read(Speaker speaker) => All.ToDictionary(static sign => sign, sign =>
    {
        // No word begins with "ng", and "m" is clearer before closed lips than behind them.
        var syllable = sign is 'ŋ' or 'm' ? $"ˈʌ{sign}ˈʌ." : $"{sign}ˈɪn.";
        var said = speaker.Utter(syllable, static lengths => lengths, new Attempt());

        // The mouth rests in the sound where its time ends; the stress behind it begins to open the mouth.
        var shape = Speaker.ShapeAt(said, syllable.IndexOf(sign, StringComparison.Ordinal) + 1);
        var moment = said.Samples.AsSpan((int)((shape - 2) * Speaker.ShapeSamples), 4 * Speaker.ShapeSamples);
        return new Beginning(syllable, said, shape, SoundColour.Of(Resampler.Change(moment, speaker.Rate, SoundFile.Rate))[0]);
    });

    /// <param name="Syllable">That begins with the sound.</param>
    /// <param name="Said">The syllable.</param>
    /// <param name="Shape">Of the mouth, where it rests in the sound.</param>
    /// <param name="Colour">There.</param>
    private sealed record Beginning(string Syllable, Utterance Said, float Shape, SoundColour Colour);
}
