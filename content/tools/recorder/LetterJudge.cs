using ContentPack.Recorder.Hearing;
using ContentPack.Recorder.Sound;
using ContentPack.Speech;

namespace ContentPack.Recorder;

/// <summary>Listens whether a letter's sound is itself, and nothing besides.</summary>
internal sealed class LetterJudge(Examiner examiner, SteadySounds steady)
{
    /// <summary>From this lead on.</summary>
    public const double Clear = 0;

    /// <summary>Of a sound on which one can stay. A child has to hear it, and to say it along.</summary>
    private const double LeastHeldSeconds = 0.5;

    /// <summary>Of the others. Where they are shorter, their end is cut off.</summary>
    private const double LeastSeconds = 0.13;

    /// <summary>The whole recording may be as loud as all others, and its consonant a faint hiss before a loud vowel.</summary>
    private const double MostLufsOff = 1.5;

    /// <summary>In dB. A child would say a louder one along: "suh" in place of "s".</summary>
    private const double LeastVowelBelow = 12;

    public IEnumerable<string> FindFaults(LetterSound letter, float[] samples)
    {
        var seconds = samples.Length / (double)SoundFile.Rate;
        if (seconds < (letter.IsHeld ? LeastHeldSeconds : LeastSeconds))
        {
            yield return $"is over after {seconds:0.00} seconds";
        }

        if (LeadOf(letter, samples) <= Clear)
        {
            yield return "isn't heard as this sound alone, but as another one, or with one beside it";
        }

        if (!SteadySounds.Has(letter.Signs))
        {
            yield break;
        }

        var held = Loudness.Of(SteadySounds.HeldPartOf(samples));
        if (Math.Abs(held - Mastering.LettersLufs) > MostLufsOff)
        {
            yield return $"has {held:0.0} LUFS where it is held, and other letters have {Mastering.LettersLufs}";
        }

        if (steady.VowelBelow(letter.Signs, samples) is < LeastVowelBelow and var below)
        {
            var than = below < 0 ? "louder" : "softer";
            yield return $"has a vowel that is {Math.Abs(below):0} dB {than} than itself, and may have one that is {LeastVowelBelow} dB softer";
        }
    }

    /// <summary>By how much it is nearer to itself than to any other sound. Below 0 another one is heard.</summary>
    public double LeadOf(LetterSound letter, ReadOnlySpan<float> samples) =>
        SteadySounds.Has(letter.Signs) ? steady.LeadOf(letter.Signs, samples) : examiner.LeadOf(letter.Signs, samples);
}
