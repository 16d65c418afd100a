using System.Text.RegularExpressions;
using ContentPack.Recorder.Sound;

namespace ContentPack.Recorder.Voice;

/// <summary>Somebody of the cast, who says whole lines: with longer pauses between sentences, and silence in them.</summary>
internal sealed partial class Speaker(VoiceModel model, string name)
{
    private const int Frame = VoiceModel.Frame;
    private const int SentencePauseFrames = 12;
    private const int DotsPauseFrames = 20;

    /// <summary>In Hz; below it a sound has no pitch.</summary>
    private const float Voiced = 60;

    private readonly Manner _manner = model.MannerOf(name);

    /// <param name="longer">Another attempt: in the manner of a text that has so many sounds more.</param>
    public Spoken Say(SoundedText reading, int longer = 0)
    {
        var sounds = model.Clean(reading.Sounds);
        sounds += ".!?,…".Contains(sounds[^1]) ? "" : ".";
        var speed = _manner.Speed / _manner.Size;
        var said = model.Speak(sounds, _manner.Style, speed, longer: longer);
        var held = WithPauses(sounds, said.Lengths);
        if (_manner.Size is not 1 || _manner.Pitch is not null || !held.SequenceEqual(said.Lengths))
        {
            said = model.Speak(sounds, _manner.Style, speed, held, NotesFor(said, held), longer);
        }

        return Cut(sounds, reading.Words, said);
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
        var last = sounds.AsSpan().LastIndexOfAnyExcept(" .!?,…;:") + 1;
        var first = Math.Max(0, ends[0] - Frame);
        foreach (Match pause in AnyPause().Matches(sounds))
        {
            Hush(said.Samples, ends[pause.Index] + (3 * Frame), ends[pause.Index + pause.Length] - Frame);
        }

        var samples = said.Samples[first..Math.Min(said.Samples.Length, ends[last] + (5 * Frame))];
        Fade.In(samples, VoiceModel.Rate / 100);
        Fade.Out(samples, 3 * Frame);

        // A small mouth is a recording that is played faster.
        var moments = words.Select(word => Math.Max(0, ends[word] - first) / (double)VoiceModel.Rate / _manner.Size);
        return new Spoken(Resampler.Change(samples, VoiceModel.Rate * _manner.Size, SoundFile.Rate), [.. moments]);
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
