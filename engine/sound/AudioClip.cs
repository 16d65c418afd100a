namespace Zerin.Engine;

/// <summary>
/// A sound in memory. Its length is known at once and without a sound device. Longer sounds stay packed until somebody
/// first hears them; then they are unpacked beside the frame loop, and play meanwhile. Music stays packed but for the
/// seconds that are heard now.
/// </summary>
public sealed class AudioClip : IDisposable
{
    // What answers a finger must not come late.
    private const float LongestUnpackedAtOnceSeconds = 1;
    private const float LoudnessSeconds = 0.03f;

    private AudioClip(string name, int sampleRate, int channels, int frameCount, ClipSamples samples)
    {
        Name = name;
        Samples = samples;
        SampleRate = sampleRate;
        Channels = channels;
        FrameCount = frameCount;
    }

    public string Name { get; internal set; }

    /// <summary>In seconds, exact to the millisecond.</summary>
    public float Length => (float)Seconds;
    public int SampleRate { get; }
    public int Channels { get; }

    /// <summary>What is said, with the second of each word: to light up words, to move a mouth. Empty when the recording doesn't tell.</summary>
    public IReadOnlyList<SpokenWord> Words { get; private init; } = [];

    /// <summary>The seconds on which one steps when one dances to it. Empty for what is no song.</summary>
    public IReadOnlyList<float> Beats { get; private init; } = [];

    /// <summary>Who sings in it.</summary>
    public IReadOnlyList<string> Singers { get; private init; } = [];

    internal int FrameCount { get; }
    internal double Seconds => FrameCount / (double)SampleRate;
    internal bool IsAlive => Samples is not null;

    /// <summary>Null after its end.</summary>
    internal ClipSamples? Samples { get; private set; }

    /// <summary>Reads Ogg, WAV or MP3 by its first bytes, or by the ending of the name. Null when it is no sound.</summary>
    /// <param name="name">The name of its file.</param>
    /// <param name="bytes">The whole file.</param>
    /// <param name="isMute">Nobody can hear it: it stays packed even when it is short.</param>
    public static AudioClip? Decode(string name, ReadOnlySpan<byte> bytes, bool isMute = false)
    {
        if (SoundFile.Open(name, bytes.ToArray()) is not { } file)
        {
            return null;
        }

        var samples = new ClipSamples(name, file);
        var clip = new AudioClip(name, file.SampleRate, file.Channels, file.FrameCount, samples)
        {
            Words = SpokenWord.ReadAll(bytes),
            Beats = [.. SpokenWord.ReadRemark(bytes, "beats")?.Split(' ').Select(SpokenWord.ReadSecond) ?? []],
            Singers = SpokenWord.ReadRemark(bytes, "artist")?.Split(' ') ?? [],
        };
        if (!isMute && clip.Length <= LongestUnpackedAtOnceSeconds)
        {
            samples.Unpack(0);
        }

        return clip;
    }

    /// <summary>A sound from samples between -1 and 1, channel beside channel.</summary>
    public static AudioClip FromSamples(string name, float[] samples, int sampleRate, int channels = 1)
    {
        var frameCount = samples.Length / channels;
        var clip = new AudioClip(name, sampleRate, channels, frameCount, ClipSamples.Silence(name, frameCount, channels));
        clip.Write(0, samples);
        return clip;
    }

    /// <summary>Copies samples out, from a number counted over all channels. What lies past the end is silent.</summary>
    public void ReadSamples(Span<float> target, int firstSample = 0)
    {
        target.Clear();
        Samples?.CopyTo(target, firstSample);
    }

    /// <summary>The sentence that is said at that second. A recording that doesn't tell its words has its name.</summary>
    internal string SentenceAt(double seconds)
    {
        var now = Words.Count(word => word.Second <= seconds);
        var before = Words.Take(Math.Max(0, now - 1)).Reverse().SkipWhile(static word => !EndsSentence(word)).Count();
        var after = Words.Skip(before).TakeWhile(static word => !EndsSentence(word)).Count();
        return Words.Count == 0 ? Name : string.Join(' ', Words.Skip(before).Take(after + 1).Select(static word => word.Text));

        static bool EndsSentence(SpokenWord word) => word.Text.AsSpan().TrimEnd("\"'”)") is [.., '.' or '!' or '?'];
    }

    /// <summary>Safe while it sounds: it fades out.</summary>
    public void Dispose()
    {
        Samples?.Release();
        Samples = null;
    }

    /// <summary>To be called when it is about to be heard from there on, and all the time while it is.</summary>
    internal void Prepare(double seconds = 0) => Samples?.Prepare((int)(seconds * SampleRate));

    /// <summary>The middle loudness around a moment, from 0 to 1. What isn't unpacked yet is silent.</summary>
    internal float LoudnessAt(double seconds)
    {
        Prepare(seconds);
        var count = (int)(LoudnessSeconds * SampleRate);
        var first = (int)(seconds * SampleRate);
        var sum = 0.0;
        for (var frame = first; frame < Math.Min(first + count, FrameCount); frame++)
        {
            for (var channel = 0; channel < Channels; channel++)
            {
                var value = Samples?.At(frame, channel) ?? 0;
                sum += value * value;
            }
        }

        return (float)Math.Sqrt(sum / Math.Max(1, count * Channels));
    }

    /// <summary>Overwrites samples from that place on; returns how many there was room for.</summary>
    internal int Write(int firstSample, ReadOnlySpan<float> values) => Samples?.Write(firstSample, values) ?? 0;
}
