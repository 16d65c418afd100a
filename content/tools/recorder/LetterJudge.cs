using ContentPack.Recorder.Hearing;
using ContentPack.Recorder.Sound;
using ContentPack.Speech;

namespace ContentPack.Recorder;

/// <summary>Listens whether a letter's sound is itself, and no other one.</summary>
internal sealed class LetterJudge(Examiner examiner, SteadySounds steady)
{
    /// <summary>From this lead on.</summary>
    public const double Clear = 0;

    /// <summary>Of a sound on which one can stay. A child has to hear it, and to say it along.</summary>
    private const double LeastHeldSeconds = 0.5;

    /// <summary>Of the others. Where they are shorter, their end is cut off.</summary>
    private const double LeastSeconds = 0.13;

    public static bool IsWhole(LetterSound letter, ReadOnlySpan<float> samples) =>
        samples.Length / (double)SoundFile.Rate >= (letter.IsHeld ? LeastHeldSeconds : LeastSeconds);

    /// <summary>By how much it is nearer to itself than to any other sound. Below 0 another one is heard.</summary>
    public double LeadOf(LetterSound letter, ReadOnlySpan<float> samples) =>
        Math.Min(examiner.LeadOf(letter.Signs, samples), SteadySounds.Has(letter.Signs) ? steady.LeadOf(letter.Signs, samples) : double.PositiveInfinity);
}
