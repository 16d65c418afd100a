using ContentPack.Recorder.Hearing;
using ContentPack.Recorder.Sound;
using ContentPack.Recorder.Voice;
using ContentPack.Speech;

namespace ContentPack.Recorder;

/// <summary>Speaks a line until each of its words can be heard.</summary>
internal sealed class Studio(VoiceModel model, Pronunciation pronunciation, Examiner examiner, LetterSounds letters, SteadySounds steady)
{
    private static readonly Attempt[] Attempts = [new(), new(16), new(20), new(Longer: 10), new(16, Longer: 30)];

    /// <summary>A word alone is what a child repeats; in a sentence some words are always less clear.</summary>
    private const double GoodWord = -0.5;

    private const double GoodLine = -2.5;

    private readonly LetterJudge _letterJudge = new(examiner, steady);
    private readonly LetterStudio _letterStudio = new(model, pronunciation, new LetterJudge(examiner, steady), steady, letters);

    public Take Record(string speaker, string text) => letters.Find(text) switch
    {
        null => Say(speaker, text),
        { Signs: "" } silent => Show(speaker, silent),
        var letter => _letterStudio.Record(speaker, letter),
    };

    /// <summary>
    /// Whether a recording of a letter's sound is at least as good as a new one. Whole lines are spoken anew because their text sounds
    /// otherwise now.
    /// </summary>
    public bool IsAsGood(string text, float[] recorded, Take take) =>
        letters.Find(text) is { Signs.Length: > 0 } letter
        && _letterJudge.FindFaults(letter, recorded).Count() <= _letterJudge.FindFaults(letter, take.Samples).Count()
        && _letterJudge.LeadOf(letter, recorded) >= take.Mark;

    /// <summary>Silent letters have no sound: a word shows that.</summary>
    private Take Show(string speaker, LetterSound letter)
    {
        var word = Say(speaker, letter.Words[0]);
        return word with { Samples = Mastering.Master(word.Samples, Mastering.LettersLufs) };
    }

    private Take Say(string speaker, string text)
    {
        var sounded = pronunciation.Read(text);
        Take? best = null;
        foreach (var attempt in Attempts)
        {
            var (samples, moments) = new Speaker(model, speaker).Say(sounded, attempt);
            var take = new Take(Mastering.Master(samples), moments, examiner.Examine(text, sounded, samples, moments));
            best = best is null || take.Mark > best.Mark ? take : best;
            if (best.Mark > (sounded.Words.Count == 1 ? GoodWord : GoodLine))
            {
                break;
            }
        }

        return best!; // There is a first attempt.
    }
}
