using ContentPack.Recorder.Hearing;
using ContentPack.Recorder.Sound;
using ContentPack.Recorder.Voice;

namespace ContentPack.Recorder;

/// <summary>Speaks a line until each of its words can be heard.</summary>
internal sealed class Studio(VoiceModel model, Pronunciation pronunciation, Examiner examiner)
{
    /// <summary>In the manner of texts that have so many sounds more: each says a line a little differently.</summary>
    private static readonly int[] Attempts = [0, 8, 20, 40, 80];

    public Take Record(string speaker, string text)
    {
        var sounded = pronunciation.Read(text);
        Take? best = null;
        foreach (var longer in Attempts)
        {
            var (samples, moments) = new Speaker(model, speaker).Say(sounded, longer);
            var take = new Take(Mastering.Master(samples), moments, examiner.Examine(text, sounded, samples, moments));
            best = best is null || take.Mark > best.Mark ? take : best;
            if (best.Mark > Examiner.Clear)
            {
                break;
            }
        }

        return best!; // There is a first attempt.
    }
}
