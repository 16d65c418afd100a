using ContentPack.Recorder.Hearing;
using ContentPack.Recorder.Sound;
using ContentPack.Recorder.Voice;
using ContentPack.Speech;
using Zerin.Engine;

namespace ContentPack.Recorder;

/// <summary>What a child would notice about a recording.</summary>
internal sealed class RecordingCheck(Examiner examiner, Pronunciation pronunciation, LetterSounds letters, LetterJudge judge)
{
    private const double LatestSeconds = 0.08;

    public IEnumerable<string> FindFaults(string text, string file)
    {
        var samples = SoundFile.Read(file);
        var loudness = Loudness.Of(samples);
        var peak = samples.Max(MathF.Abs);
        var wanted = Mastering.LufsOf(text);
        if (Math.Abs(loudness - wanted) > 1)
        {
            yield return $"has {loudness:0.0} LUFS and should have {wanted}";
        }

        if (peak > SoundFile.HighestPeak)
        {
            yield return $"peaks at {20 * Math.Log10(peak):0.0} dB, above -1";
        }

        if (Array.FindIndex(samples, sample => MathF.Abs(sample) > peak / 50) > LatestSeconds * SoundFile.Rate)
        {
            yield return "begins with a silence";
        }

        if (letters.Find(text) is { Signs.Length: > 0 } letter)
        {
            foreach (var fault in judge.FindFaults(letter, samples))
            {
                yield return fault;
            }

            yield break;
        }

        if (text.StartsWith('/'))
        {
            yield break; // Of silent letters a word is heard.
        }

        var words = SpokenWord.ReadAll(File.ReadAllBytes(file));
        if (words.Count != SpokenWord.WordsOf(text).Count() || words.Zip(words.Skip(1)).Any(static pair => pair.First.Second >= pair.Second.Second))
        {
            yield return "doesn't tell when each word begins";
            yield break;
        }

        double[] moments = [.. words.Select(static word => (double)word.Second)];
        foreach (var word in examiner.Examine(text, pronunciation.Read(text), samples, moments).Where(static word => word.Mark < Examiner.Clear))
        {
            yield return $"can't be understood at \"{word.Word}\" ({word.Mark:0.0})";
        }
    }
}
