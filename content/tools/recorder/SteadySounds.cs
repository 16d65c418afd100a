using ContentPack.Recorder.Hearing;
using ContentPack.Recorder.Sound;
using ContentPack.Recorder.Voice;
using ContentPack.Speech;

namespace ContentPack.Recorder;

/// <summary>
/// Consonants on which one can stay, as the narrator has them at the beginning of "vin", "thin" and "lin". They are held without any
/// vowel: who learns "suh" and "thuh" reads "cuh-a-tuh". For a recogniser of words they are the noise of a room then, so they are
/// compared with these beginnings.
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

    /// <summary>Where a voice stays, in shapes of the mouth from the one in which it rests. Held a little before it, an "l" is clearer.</summary>
    private static readonly (int From, int To)[] Rests = [(-1, 0), (-2, -1), (-1, 2), (-3, 0), (0, 2), (-3, -1)];

    /// <summary>Of the moments of a recording. The others may come near to another sound.</summary>
    private const double Sure = 0.85;

    private readonly Speaker _speaker = new(model, Recordings.Narrator);
    private readonly Lazy<Dictionary<char, Beginning>> _beginnings = new(() => Read(new Speaker(model, Recordings.Narrator)));

    public static bool Has(string signs) => signs is [var sign] && All.Contains(sign);

    /// <summary>The first and the last moments come and go.</summary>
    public static ReadOnlySpan<float> HeldPartOf(ReadOnlySpan<float> samples) => samples[(samples.Length / 12)..^(samples.Length / 5)];

    /// <summary>By how many dB nearly every moment of a recording is nearer to this sound than to any other. Below 0 another is heard.</summary>
    public double LeadOf(string signs, ReadOnlySpan<float> samples)
    {
        var own = _beginnings.Value[signs[0]];
        var others = _beginnings.Value.Values.Where(beginning => beginning != own).ToArray();
        double[] leads = [.. SoundColour.Of(HeldPartOf(samples)).Select(LeadAt).Order()];
        return leads.Length == 0 ? double.NegativeInfinity : leads[(int)((1 - Sure) * leads.Length)];

        double LeadAt(SoundColour moment) => others.Min(other => other.Colour.DistanceTo(moment)) - own.Colour.DistanceTo(moment);
    }

    /// <summary>By how many dB the loudest moment of a vowel is softer than the sound itself. Infinitely many where there is none.</summary>
    public double VowelBelow(string signs, ReadOnlySpan<float> samples)
    {
        var own = _beginnings.Value[signs[0]].Colour;
        var moments = SoundColour.Of(samples).ToLookup(IsVowel, static moment => moment.Level);
        double[] held = [.. moments[false].Order()];
        return held.Length == 0 ? double.NegativeInfinity : held[held.Length / 2] - moments[true].DefaultIfEmpty(double.NegativeInfinity).Max();

        bool IsVowel(SoundColour moment) => _beginnings.Value.Values.Min(beginning => beginning.Vowel.DistanceTo(moment)) < own.DistanceTo(moment);
    }

    /// <summary>All ways to stay on a sound, at the speaker's rate.</summary>
    public IEnumerable<float[]> Hold(string signs, double seconds)
    {
        var (syllable, said, shape, _, _) = _beginnings.Value[signs[0]];
        var count = (int)(seconds * Speaker.ShapesASecond);
        var breaths = BreathShapes.Select(shapes => Breath.Hold(Shapes((int)shape - shapes, shapes + 1), count * Speaker.ShapeSamples, _speaker.Rate));
        if (Voiceless.Contains(signs[0]))
        {
            return breaths;
        }

        var voices = Rests.Select(rest => (From: shape + rest.From, To: shape + rest.To))
            .Select(rest => _speaker.Hold(syllable, Speaker.Calm(said, rest.From, rest.To), rest.From, rest.To, count));
        return Voiced.Contains(signs[0]) ? breaths.Select(breath => Breath.Under(voices.First(), breath, _speaker.Rate)).Concat(voices) : voices;

        ReadOnlySpan<float> Shapes(int first, int number) => said.Samples.AsSpan(first * Speaker.ShapeSamples, number * Speaker.ShapeSamples);
    }

    private static Dictionary<char, Beginning> Read(Speaker speaker) => All.ToDictionary(static sign => sign, sign =>
    {
        // No word begins with "ng", and "m" is clearer before closed lips than behind them.
        var syllable = sign is 'ŋ' or 'm' ? $"ˈʌ{sign}ˈʌ." : $"{sign}ˈɪn.";
        var said = speaker.Utter(syllable, static lengths => lengths, new Attempt());

        // The mouth rests in the sound where its time ends; the stress behind it begins to open the mouth.
        var shape = Speaker.ShapeAt(said, syllable.IndexOf(sign, StringComparison.Ordinal) + 1);
        var vowel = syllable.LastIndexOfAny(['ɪ', 'ʌ']);
        return new Beginning(syllable, said, shape, ColourAt(shape), ColourAt((Speaker.ShapeAt(said, vowel) + Speaker.ShapeAt(said, vowel + 1)) / 2));

        SoundColour ColourAt(float middle)
        {
            var moment = said.Samples.AsSpan((int)((middle - 2) * Speaker.ShapeSamples), 4 * Speaker.ShapeSamples);
            return SoundColour.Of(Resampler.Change(moment, speaker.Rate, SoundFile.Rate))[0];
        }
    });

    /// <param name="Syllable">That begins with the sound.</param>
    /// <param name="Said">The syllable.</param>
    /// <param name="Shape">Of the mouth, where it rests in the sound.</param>
    /// <param name="Colour">There.</param>
    /// <param name="Vowel">The colour of the vowel behind it.</param>
    private sealed record Beginning(string Syllable, Utterance Said, float Shape, SoundColour Colour, SoundColour Vowel);
}
