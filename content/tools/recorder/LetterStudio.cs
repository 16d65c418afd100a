using ContentPack.Recorder.Hearing;
using ContentPack.Recorder.Sound;
using ContentPack.Recorder.Voice;
using ContentPack.Speech;

namespace ContentPack.Recorder;

/// <summary>
/// Records the sounds of letters. The voice can't say them alone, and breaks up a sound that it shall hold. So it says a word,
/// stays in the shapes that the mouth has in the middle of the sound, as a singer does, and that is cut out.
/// </summary>
internal sealed class LetterStudio(VoiceModel model, Pronunciation pronunciation, Examiner examiner, LetterSounds letters)
{
    /// <summary>Shapes of the mouth in a second.</summary>
    private const int Rate = 2 * VoiceModel.Rate / VoiceModel.Frame;

    private const int EarlyShapes = 2 * VoiceModel.Early / VoiceModel.Frame;

    /// <summary>The last sound of a word counts longer than it is heard.</summary>
    private const int LastShapes = 14;

    /// <summary>A sound that is heard as well as this needs no other try.</summary>
    private const double Perfect = -0.01;

    private const int MostTries = 60;

    /// <summary>In a shorter one a sound is swallowed.</summary>
    private const int LeastFrames = 3;

    /// <summary>A sound that is held has to come to rest in its word.</summary>
    private const int ClearFrames = 8;

    private const double HeldSeconds = 0.6;

    private const string Breath = "fhkpstʃʧθ";

    /// <summary>The best of all words and ways.</summary>
    public Take Record(string speaker, LetterSound letter)
    {
        Take? best = null;
        foreach (var take in letters.WordsWith(letter).SelectMany(word => Say(new Speaker(model, speaker), letter, word)).Take(MostTries))
        {
            best = best is null || take.Mark > best.Mark ? take : best;
            if (best.Mark > Perfect)
            {
                break;
            }
        }

        return best ?? throw new Building.SourceException("content/voices/letters.txt", $"\"{letter.Letters}\"", $"no word of its line has the sound {letter.Signs}");
    }

    private IEnumerable<Take> Say(Speaker speaker, LetterSound letter, string word)
    {
        var sounds = model.Clean(pronunciation.Read(word).Sounds) + ".";
        var at = sounds.LastIndexOf(letter.Signs, StringComparison.Ordinal); // At a word's end the mouth stays longer.
        if (at < 0)
        {
            yield break;
        }

        var said = speaker.Utter(sounds, lengths => [.. lengths.Select((length, sound) => Math.Max(length, letter.IsHeld && sound == at + 1 ? ClearFrames : LeastFrames))], new Attempt());
        // A stress is a sign of its own, in which the mouth opens already.
        var first = at > 0 && "ˈˌ".Contains(sounds[at - 1]) ? at - 1 : at;
        var start = ShapeAt(said, first);
        var end = Math.Min(ShapeAt(said, at + letter.Signs.Length), ShapeAt(said, at + letter.Signs.Length - 1) + LastShapes);
        foreach (var (from, to, seconds) in letter.IsHeld ? WaysToHold(FirstHeard(said.Samples, start, end), end) : WaysToSpeak(letter.Signs, start, end))
        {
            var count = (int)(seconds * Rate);
            var sung = said with { Notes = Tune(said.Notes, letter.Signs, from, to) };
            var before = Enumerable.Range(0, (int)from).Select(static shape => (float)shape).ToArray();
            var places = (float[])[.. before, .. Enumerable.Range(0, count).Select(i => from + ((to - from) * i / count)), .. Enumerable.Range(0, Math.Max(0, said.Notes.Length - (int)to)).Select(i => to + i)];
            var samples = speaker.Hold(sounds, sung, places).AsSpan(before.Length * VoiceModel.Frame / 2, count * VoiceModel.Frame / 2).ToArray();
            Fade.In(samples, VoiceModel.Rate / (letter.IsHeld ? 30 : 200));
            Fade.Out(samples, samples.Length / (letter.IsHeld ? 5 : 3));
            var heard = Mastering.Master(Resampler.Change(samples, speaker.Rate, SoundFile.Rate), Mastering.LettersLufs);
            yield return new Take(heard, [0], [new HeardWord(letter.Text, examiner.MarkOf(letter.Signs, heard))]);
        }
    }

    private static float ShapeAt(Utterance said, int sound) => Math.Max(0, (2f * said.Ends[sound] / VoiceModel.Frame) - EarlyShapes);

    /// <summary>The mouth has the shape of a word's first sound before anything is heard. Held, that would be a long silence.</summary>
    private static float FirstHeard(float[] samples, float start, float end)
    {
        var faint = samples.Max(MathF.Abs) / 10;
        var (first, last) = ((int)(start * VoiceModel.Frame / 2), Math.Min(samples.Length, (int)(end * VoiceModel.Frame / 2)));
        var heard = Array.FindIndex(samples, first, last - first, sample => MathF.Abs(sample) > faint);
        return heard < 0 ? start : 2f * heard / VoiceModel.Frame;
    }

    /// <summary>
    /// The whole sound is slowed down, from where the mouth comes to where it goes. A single shape would be a hum, and no speech.
    /// </summary>
    private static IEnumerable<(float From, float To, double Seconds)> WaysToHold(float start, float end) =>
        from later in (int[])[0, 2, 4, 8]
        from longer in (int[])[0, -3, 3, -7]
        where end + longer - start - later > 2
        select (Math.Max(0, start + later), end + longer, HeldSeconds);

    /// <summary>What can't be held is heard from the closed lips to the trace of a vowel behind it, a little slower than in the word.</summary>
    private static IEnumerable<(float From, float To, double Seconds)> WaysToSpeak(string signs, float start, float end) =>
        from trace in Breath.Contains(signs[^1]) ? (int[])[0, -1, 1] : [3, 2, 4]
        from before in (int[])[1, 0, 2]
        from slower in (double[])[1.4, 1.8]
        let first = Math.Max(0, start - before)
        select (first, end + trace, (end + trace - first) * slower / Rate);

    /// <summary>The voice goes down a little, as in a calm word; a sound of breath has no note.</summary>
    private static float[] Tune(float[] notes, string signs, float from, float to)
    {
        var usual = notes.Where(static note => note > Speaker.Voiced).Order().ToArray();
        var (tune, middle) = (notes.ToArray(), usual.Length == 0 ? 0 : usual[usual.Length / 2]);
        if (signs.Length == 1 || !signs.Any(Breath.Contains))
        {
            for (var i = (int)from; i <= Math.Min(notes.Length - 1, (int)to + 1); i++)
            {
                tune[i] = !Breath.Contains(signs[0]) ? middle * (1.05f - (0.12f * (i - from) / (to - from))) : 0;
            }
        }

        return tune;
    }
}
