using ContentPack.Recorder.Hearing;
using ContentPack.Recorder.Sound;
using ContentPack.Recorder.Voice;
using ContentPack.Speech;

namespace ContentPack.Recorder;

/// <summary>
/// Records the sounds of letters. The voice can't say them alone, and breaks up a sound that it shall hold. So it says a word,
/// stays in the shapes that the mouth has in the middle of the sound, as a singer does, and that is cut out. Many ways are tried,
/// and the judge takes the best one.
/// </summary>
internal sealed class LetterStudio(VoiceModel model, Pronunciation pronunciation, LetterJudge judge, SteadySounds steady, LetterSounds letters)
{
    /// <summary>The last sound of a word counts longer than it is heard.</summary>
    private const int LastShapes = 14;

    /// <summary>A sound that no other one comes as near needs no other try.</summary>
    private const double Perfect = 1;

    private const int MostTries = 80;

    /// <summary>In a shorter one a sound is swallowed.</summary>
    private const int LeastFrames = 3;

    /// <summary>A sound that is held has to come to rest in its word.</summary>
    private const int ClearFrames = 8;

    private const double HeldSeconds = 0.6;

    /// <summary>Nobody stays on an "h".</summary>
    private const double BreathSeconds = 0.3;

    private const string Breath = "fhkpstʃʧθ";

    /// <summary>The mouth is closed, and opens with a crack.</summary>
    private const string Closed = "kpt";

    /// <summary>20 dB softer.</summary>
    private const float Trace = 0.1f;

    /// <summary>The best of all words and ways.</summary>
    public Take Record(string speaker, LetterSound letter)
    {
        Take? best = null;
        var isSteady = SteadySounds.Has(letter.Signs);
        var sounds = isSteady
            ? steady.Hold(letter.Signs, letter.IsHeld ? HeldSeconds : BreathSeconds)
            : WordsWith(letter).SelectMany(word => Say(new Speaker(model, speaker), letter, word));
        foreach (var samples in sounds.Take(MostTries))
        {
            Fade.In(samples, VoiceModel.Rate / (letter.IsHeld ? 30 : 200));
            Fade.Out(samples, isSteady ? VoiceModel.Rate / 25 : samples.Length / (letter.IsHeld ? 5 : 3));
            var heard = Mastering.Master(Resampler.Change(samples, new Speaker(model, speaker).Rate, SoundFile.Rate), Mastering.LettersLufs);
            var lead = judge.LeadOf(letter, SoundFile.AsHeard(heard));
            var take = new Take(heard, [0], [new HeardWord(letter.Text, lead)], LetterJudge.Clear);
            best = best is null || take.Mark > best.Mark ? take : best;
            if (best.Mark > Perfect)
            {
                break;
            }
        }

        return best ??
               throw new Building.SourceException("content/voices/letters.txt", $"\"{letter.Letters}\"", $"no word of its line has the sound {letter.Signs}");
    }

    /// <summary>
    /// In a word a vowel has a trace of its neighbours, which is slowed down with it: the "ee" of "tree" becomes "ree". So "eep" comes
    /// first: nothing is before it, and lips that close leave the tongue where it is.
    /// </summary>
    private IEnumerable<string> WordsWith(LetterSound letter)
    {
        var words = letters.WordsWith(letter).Select(word => pronunciation.Read(word).Sounds);
        return Pronunciation.SyllablesOf(letter.Signs) > 0 ? words.Prepend($"ˈ{letter.Signs}p") : words;
    }

    private IEnumerable<float[]> Say(Speaker speaker, LetterSound letter, string word)
    {
        var sounds = model.Clean(word) + ".";
        var at = sounds.LastIndexOf(letter.Signs, StringComparison.Ordinal); // At a word's end the mouth stays longer.
        if (at < 0)
        {
            yield break;
        }

        var said = speaker.Utter(sounds, lengths => [.. lengths.Select((length, sound) => Math.Max(length, FewestFramesOf(sound)))], new Attempt());
        // A stress is a sign of its own, in which the mouth opens already.
        var first = at > 0 && "ˈˌ".Contains(sounds[at - 1]) ? at - 1 : at;
        var start = Speaker.ShapeAt(said, first);
        var end = Math.Min(Speaker.ShapeAt(said, at + letter.Signs.Length), Speaker.ShapeAt(said, at + letter.Signs.Length - 1) + LastShapes);
        foreach (var (from, to, seconds) in letter.IsHeld ? WaysToHold(FirstHeard(said.Samples, start, end), end) : WaysToSpeak(letter.Signs, start, end))
        {
            var samples = speaker.Hold(sounds, WithTune(said, letter.Signs, from, to), from, to, (int)(seconds * Speaker.ShapesASecond));
            if (at > 0 && Closed.Contains(letter.Signs[0]))
            {
                SoftenBeforeBurst(samples);
            }

            yield return samples;
        }

        int FewestFramesOf(int sound) => letter.IsHeld && sound == at + 1 ? ClearFrames : LeastFrames;
    }

    /// <summary>The mouth has the shape of a word's first sound before anything is heard. Held, that would be a long silence.</summary>
    private static float FirstHeard(float[] samples, float start, float end)
    {
        var faint = samples.Max(MathF.Abs) / 10;
        var (first, last) = ((int)(start * Speaker.ShapeSamples), Math.Min(samples.Length, (int)(end * Speaker.ShapeSamples)));
        var heard = Array.FindIndex(samples, first, last - first, sample => MathF.Abs(sample) > faint);
        return heard < 0 ? start : (float)heard / Speaker.ShapeSamples;
    }

    /// <summary>Until the mouth is closed, the sound before it is still heard: "up" in place of "p". A trace of it is enough.</summary>
    private static void SoftenBeforeBurst(Span<float> samples)
    {
        var faint = 0f;
        foreach (var sample in samples)
        {
            faint = Math.Max(faint, sample * sample / 1e4f);
        }

        var (burst, steepest, before) = (0, 0f, faint);
        for (var start = 0; start + Speaker.ShapeSamples <= samples.Length; start += Speaker.ShapeSamples)
        {
            var power = faint;
            foreach (var sample in samples.Slice(start, Speaker.ShapeSamples))
            {
                power += sample * sample / Speaker.ShapeSamples;
            }

            (burst, steepest) = start > 0 && power / before > steepest ? (start, power / before) : (burst, steepest);
            before = power;
        }

        foreach (ref var sample in samples[..Math.Max(0, burst - Speaker.ShapeSamples)])
        {
            sample *= Trace;
        }
    }

    /// <summary>
    /// The whole sound is slowed down, from where the mouth comes to where it goes. A single shape would be a hum, and no speech.
    /// </summary>
    private static IEnumerable<(float From, float To, double Seconds)> WaysToHold(float start, float end) =>
        from later in (int[])[0, 2, 4, 8]
        from longer in (int[])[-3, -7, 0, 3]
        where end + longer - start - later > 2
        select (Math.Max(0, start + later), end + longer, HeldSeconds);

    /// <summary>What can't be held is heard from the closed lips to the trace of a vowel behind it, a little slower than in the word.</summary>
    private static IEnumerable<(float From, float To, double Seconds)> WaysToSpeak(string signs, float start, float end) =>
        from trace in Breath.Contains(signs[^1]) ? (int[])[0, -1, 1] : [3, 2, 4]
        from before in (int[])[1, 0, 2]
        from slower in (double[])[1.4, 1.8]
        let first = Math.Max(0, start - before)
        select (first, end + trace, (end + trace - first) * slower / Speaker.ShapesASecond);

    /// <summary>A sound of breath has no note; where a sound begins with breath and ends with voice, the word's notes are right.</summary>
    private static Utterance WithTune(Utterance said, string signs, float from, float to)
    {
        if (!signs.Any(Breath.Contains))
        {
            return Speaker.Calm(said, from, to);
        }

        return signs.Length > 1 ? said : said with { Notes = [.. said.Notes.Select((note, shape) => shape >= (int)from && shape <= (int)to + 1 ? 0 : note)] };
    }
}
