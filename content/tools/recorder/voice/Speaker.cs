using System.Text.RegularExpressions;
using ContentPack.Recorder.Sound;

namespace ContentPack.Recorder.Voice;

/// <summary>Somebody of the cast, who says whole lines: with longer pauses between sentences, and silence in them.</summary>
internal sealed partial class Speaker(VoiceModel model, string name)
{
    private const int Frame = VoiceModel.Frame;
    private const string Stops = " .!?,…;:";
    private const int SentencePauseFrames = 12;
    private const int DotsPauseFrames = 20;

    /// <summary>In Hz; below it a sound has no pitch.</summary>
    public const float Voiced = 60;

    /// <summary>The model would hold the last sound so long that another one follows.</summary>
    private const int LastSoundFrames = 12;

    /// <summary>The mouth has two shapes in each frame.</summary>
    public const int ShapeSamples = Frame / 2;

    public const int ShapesASecond = VoiceModel.Rate / ShapeSamples;

    private readonly Manner _manner = model.MannerOf(name);

    /// <summary>Of the samples as the model gives them. A small mouth is a recording that is played faster.</summary>
    public float Rate => VoiceModel.Rate * _manner.Size;

    public Spoken Say(SoundedText sounded, Attempt attempt)
    {
        var sounds = model.Clean(sounded.Sounds);
        sounds += ".!?,…".Contains(sounds[^1]) ? "" : ".";
        return Cut(sounds, sounded.Words, Utter(sounds, lengths => WithPauses(sounds, lengths), attempt));
    }

    /// <param name="sounds">Signs that the model knows.</param>
    /// <param name="hold">Gets how long each sound would be, in frames, and tells how long it shall be.</param>
    public Utterance Utter(string sounds, Func<float[], float[]> hold, Attempt attempt)
    {
        var speed = _manner.Speed / _manner.Size;
        var lengths = new float[sounds.Length + 2];
        lengths[0] = attempt.SilentFrames;
        lengths[sounds.AsSpan().LastIndexOfAnyExcept(Stops) + 1] = LastSoundFrames;
        var said = model.Speak(sounds, _manner.Style, speed, lengths, longer: attempt.Longer);
        var held = hold(said.Lengths);
        return _manner.Size is 1 && _manner.Pitch is null && held.SequenceEqual(said.Lengths)
            ? said
            : model.Speak(sounds, _manner.Style, speed, held, NotesFor(said, held), attempt.Longer);
    }

    /// <summary>The shape of the mouth in which a sound begins to be heard.</summary>
    public static float ShapeAt(Utterance said, int sound) => Math.Max(0, (said.Ends[sound] - VoiceModel.Early) / (float)ShapeSamples);

    /// <summary>
    /// Says the same once more, and takes its time from one shape of the mouth to another. The whole text is said before and after
    /// it: the throat finds the usual loudness and colour by what it says besides, and a long "m" alone would become an "f".
    /// </summary>
    /// <param name="count">Shapes that are heard.</param>
    /// <returns>Only what was held.</returns>
    public float[] Hold(string sounds, Utterance said, float from, float to, int count)
    {
        var all = Enumerable.Range(0, said.Notes.Length).Select(static shape => (float)shape).ToArray();
        float[] before = [.. all, .. all.TakeWhile(shape => shape < (int)from)];
        var held = Enumerable.Range(0, count).Select(i => from + ((to - from) * i / count));
        float[] places = [.. before, .. held, .. all.SkipWhile(shape => shape < to), .. all];
        var samples = model.Hold(sounds, _manner.Style, _manner.Speed / _manner.Size, said, places);
        return samples.AsSpan(before.Length * ShapeSamples, count * ShapeSamples).ToArray();
    }

    /// <summary>The voice goes down a little, as in a calm word.</summary>
    public static Utterance Calm(Utterance said, float from, float to)
    {
        var usual = said.Notes.Where(static note => note > Voiced).Order().ToArray();
        var (notes, middle) = (said.Notes.ToArray(), usual.Length == 0 ? 0 : usual[usual.Length / 2]);
        for (var i = (int)from; i <= Math.Min(notes.Length - 1, (int)to + 1); i++)
        {
            notes[i] = middle * (1.05f - (0.12f * (i - from) / (to - from)));
        }

        return said with { Notes = notes };
    }

    /// <summary>The end of a sentence, or dots, where more follows.</summary>
    [GeneratedRegex(@"(…|[.!?]) ?(?=.)")]
    private static partial Regex SentenceEnd();

    [GeneratedRegex(@"[.!?…,;:][ .!?…,;:]*(?=.)")]
    private static partial Regex AnyPause();

    private static float[] WithPauses(string sounds, float[] lengths)
    {
        var held = lengths.ToArray();
        foreach (Match stop in SentenceEnd().Matches(sounds))
        {
            var wanted = stop.Value[0] == '…' ? DotsPauseFrames : SentencePauseFrames;
            held[stop.Index + stop.Length] += Math.Max(0, wanted - lengths.Skip(1 + stop.Index).Take(stop.Length).Sum());
        }

        return held;
    }

    /// <summary>The notes of the first attempt, laid over the new lengths and moved to the speaker's own pitch.</summary>
    private float[] NotesFor(Utterance said, float[] held)
    {
        var notes = new List<float>();
        var start = 0;
        for (var sound = 0; sound < held.Length; sound++)
        {
            var length = (int)said.Lengths[sound];
            for (var frame = 0; frame < held[sound]; frame++)
            {
                var from = 2 * (start + Math.Min(frame, length - 1));
                notes.AddRange(said.Notes.AsSpan(from, 2));
            }

            start += length;
        }

        if (_manner.Pitch is { } pitch)
        {
            var middle = notes.Where(static note => note > Voiced).Select(static note => MathF.Log(note)).DefaultIfEmpty(0).Average();
            return [.. notes.Select(note => note > Voiced ? pitch / _manner.Size * MathF.Pow(note / MathF.Exp(middle), _manner.Melody) : note)];
        }

        return [.. notes];
    }

    private Spoken Cut(string sounds, IReadOnlyList<int> words, Utterance said)
    {
        var ends = said.Ends;
        var last = sounds.AsSpan().LastIndexOfAnyExcept(Stops) + 1;
        var first = ends[0] - VoiceModel.Early;
        foreach (Match pause in AnyPause().Matches(sounds))
        {
            Hush(said.Samples, ends[pause.Index] + Frame, ends[pause.Index + pause.Length] - VoiceModel.Early - Frame);
        }

        var (samples, silence) = Trim(said.Samples.AsSpan(first..Math.Min(said.Samples.Length, ends[last] + (5 * Frame))));
        Fade.In(samples, VoiceModel.Rate / 100);
        Fade.Out(samples, 3 * Frame);

        var moments = words.Select(word => Math.Max(0, ends[word] - ends[0] - silence) / (double)Rate);
        return new Spoken(Resampler.Change(samples, Rate, SoundFile.Rate), [.. moments]);
    }

    /// <summary>The last sound counts much longer than it is heard, and before a "b" the lips are closed for a while.</summary>
    /// <returns>What is left, and how much silence was before it.</returns>
    private static (float[] Samples, int Silence) Trim(ReadOnlySpan<float> samples)
    {
        var faint = 0f;
        foreach (var sample in samples)
        {
            faint = Math.Max(faint, MathF.Abs(sample) / 200);
        }

        var end = samples.Length;
        while (end > 0 && MathF.Abs(samples[end - 1]) < faint)
        {
            end--;
        }

        var start = 0;
        while (start < end && MathF.Abs(samples[start]) < faint)
        {
            start++;
        }

        start = Math.Max(0, start - Frame);
        return (samples[start..Math.Min(samples.Length, end + (3 * Frame))].ToArray(), start);
    }

    /// <summary>In a long pause the model breathes loudly, or even whispers a word.</summary>
    private static void Hush(float[] samples, int start, int end)
    {
        if (end - start > 4 * Frame)
        {
            Fade.Out(samples.AsSpan(start, Frame));
            samples.AsSpan((start + Frame)..(end - Frame)).Clear();
            Fade.In(samples.AsSpan(end - Frame, Frame));
        }
    }
}
