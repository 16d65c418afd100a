using ContentPack.Recorder.Hearing;
using ContentPack.Recorder.Sound;
using ContentPack.Recorder.Voice;
using Zerin.Engine;

namespace ContentPack.Recorder;

/// <summary>What a child would notice about a recording.</summary>
internal sealed class RecordingCheck(Examiner examiner, Pronunciation pronunciation)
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

        if (peak > 0.98)
        {
            yield return "is clipped";
        }

        if (Array.FindIndex(samples, sample => MathF.Abs(sample) > peak / 50) > LatestSeconds * SoundFile.Rate)
        {
            yield return "begins with a silence";
        }

        if (text.StartsWith('/'))
        {
            yield break; // The sound of a letter was examined when it was cut out of a word.
        }

        var words = SpokenWord.ReadAll(File.ReadAllBytes(file));
        if (words.Count != SpokenWord.WordsOf(text).Count() || words.Zip(words.Skip(1)).Any(static pair => pair.First.Second >= pair.Second.Second))
        {
            yield return "doesn't tell when each word begins";
            yield break;
        }

        foreach (var word in examiner.Examine(text, pronunciation.Read(text), samples, [.. words.Select(static word => (double)word.Second)]).Where(static word => word.Mark < Examiner.Clear))
        {
            yield return $"can't be understood at \"{word.Word}\" ({word.Mark:0.0})";
        }
    }
}
