using ContentPack.Recorder.Hearing;
using ContentPack.Recorder.Sound;
using ContentPack.Recorder.Voice;
using ContentPack.Speech;

namespace ContentPack.Recorder;

/// <summary>
/// Records the sounds of letters. The voice can't say them alone, so it says a word, holds the sound a little longer, and the
/// sound is cut out.
/// </summary>
internal sealed class LetterStudio(VoiceModel model, Pronunciation pronunciation, Examiner examiner, LetterSounds letters)
{
    private const int Frame = VoiceModel.Frame;

    /// <summary>Sounds that can't be held.</summary>
    private const string Short = "bdɡptkʧʤ";

    /// <summary>They end as soon as the mouth opens, with a trace of the vowel behind them.</summary>
    private const string Voiced = "bdɡʤ";

    /// <returns>Null when none is clear: then a word has to show the sound.</returns>
    public Take? Record(string speaker, LetterSound letter) =>
        letters.WordsWith(letter).SelectMany(word => Cut(new Speaker(model, speaker), letter, word)).FirstOrDefault(static take => take.Mark > Examiner.ClearSound);

    private IEnumerable<Take> Cut(Speaker speaker, LetterSound letter, string word)
    {
        var sounds = model.Clean(pronunciation.Read(word).Sounds) + ".";
        var at = letter.Signs.Length == 0 ? -1 : sounds.IndexOf(letter.Signs, StringComparison.Ordinal);
        if (at < 0)
        {
            yield break;
        }

        var (beginsShort, endsShort) = (Short.Contains(letter.Signs[0]), Short.Contains(letter.Signs[^1]));
        foreach (var frames in endsShort ? (int[])[0] : [12, 8, 16])
        {
            var held = speaker.Utter(sounds, lengths => Hold(lengths, at + letter.Signs.Length, frames), new Attempt()); // The last one, as in "ks".

            // Beside its neighbours a sound is half of theirs.
            var start = held.Ends[at] - VoiceModel.Early + (beginsShort || at == 0 ? 0 : Frame);
            var end = held.Ends[at + letter.Signs.Length] - VoiceModel.Early + (Voiced.Contains(letter.Signs[^1]) ? Frame : endsShort || at + letter.Signs.Length == sounds.Length - 1 ? 0 : -Frame);
            var samples = held.Samples[start..Math.Min(end, held.Samples.Length)];
            Fade.In(samples, VoiceModel.Rate / 100);
            Fade.Out(samples, (endsShort ? 1 : 3) * Frame);
            var heard = Mastering.Master(Resampler.Change(samples, speaker.Rate, SoundFile.Rate), Mastering.LettersLufs);
            yield return new Take(heard, [0], [new HeardWord(letter.Text, examiner.MarkOf(letter.Signs, heard))]);
        }
    }

    private static float[] Hold(float[] lengths, int sound, int frames)
    {
        var held = lengths.ToArray();
        held[sound] = Math.Max(held[sound], frames);
        return held;
    }
}
