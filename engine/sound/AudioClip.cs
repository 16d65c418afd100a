namespace Zerin.Engine;

/// <summary>
/// A sound in memory. Its length is known at once and without a sound device. Longer sounds stay packed until somebody
/// first hears them; then they are unpacked beside the frame loop, and play meanwhile.
/// </summary>
public sealed class AudioClip : IDisposable
{
    // What answers a finger must not come late.
    private const float LongestUnpackedAtOnceSeconds = 1;
    private const float LoudnessSeconds = 0.03f;

    private readonly Lock _gate = new();
    private short[] _samples = [];
    private int _readyFrames;
    private SoundFile? _packed;
    private Task _unpacking = Task.CompletedTask;

    private AudioClip(string name, int sampleRate, int channels, int frameCount)
    {
        Name = name;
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
    internal bool IsAlive { get; private set; } = true;

    /// <summary>Frames from the start that are unpacked. A frame holds one sample of each channel.</summary>
    internal int ReadyFrames => Volatile.Read(ref _readyFrames);

    /// <summary>Empty before it is unpacked, and after its end.</summary>
    internal short[] Samples => _samples;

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

        var clip = new AudioClip(name, file.SampleRate, file.Channels, file.FrameCount)
        {
            Words = SpokenWord.ReadAll(bytes),
            Beats = [.. SpokenWord.ReadRemark(bytes, "beats")?.Split(' ').Select(SpokenWord.ReadSecond) ?? []],
            Singers = SpokenWord.ReadRemark(bytes, "artist")?.Split(' ') ?? [],
        };
        if (isMute || clip.Length > LongestUnpackedAtOnceSeconds)
        {
            clip._packed = file;
        }
        else
        {
            clip.Unpack(file);
        }

        return clip;
    }

    /// <summary>A sound from samples between -1 and 1, channel beside channel.</summary>
    public static AudioClip FromSamples(string name, float[] samples, int sampleRate, int channels = 1)
    {
        var clip = new AudioClip(name, sampleRate, channels, samples.Length / channels);
        clip.MakeRoom();
        clip.Write(0, samples.AsSpan(0, clip._samples.Length));
        clip._readyFrames = clip.FrameCount;
        return clip;
    }

    /// <summary>Copies samples out, from a number counted over all channels. What lies past the end is silent.</summary>
    public void ReadSamples(Span<float> target, int firstSample = 0)
    {
        BeginUnpacking();
        // Only a caller who comes before the unpacking is done waits here.
        _unpacking.GetAwaiter().GetResult();
        target.Clear();
        var samples = _samples;
        for (var i = 0; i < target.Length && firstSample + i < samples.Length; i++)
        {
            target[i] = samples[firstSample + i] / 32768f;
        }
    }

    /// <summary>Safe while it sounds: it fades out.</summary>
    public void Dispose()
    {
        lock (_gate)
        {
            IsAlive = false;
            _samples = [];
            _packed?.Dispose();
            _packed = null;
        }
    }

    /// <summary>To be called when it is about to be heard. Does nothing the next time.</summary>
    internal void BeginUnpacking()
    {
        lock (_gate)
        {
            if (_packed is { } file)
            {
                _packed = null;
                _unpacking = Background.Begin(() => Unpack(file));
            }
        }
    }

    /// <summary>The middle loudness around a moment, from 0 to 1. What isn't unpacked yet is silent.</summary>
    internal float LoudnessAt(double seconds)
    {
        BeginUnpacking();
        var count = (int)(LoudnessSeconds * SampleRate) * Channels;
        var first = (int)(seconds * SampleRate) * Channels;
        var samples = _samples;
        var end = Math.Min(Math.Min(first + count, ReadyFrames * Channels), samples.Length);
        var sum = 0.0;
        for (var i = first; i < end; i++)
        {
            var value = samples[i] / 32768.0;
            sum += value * value;
        }

        return (float)Math.Sqrt(sum / Math.Max(1, count));
    }

    /// <summary>Overwrites samples from that place on; returns how many there was room for.</summary>
    internal int Write(int firstSample, ReadOnlySpan<float> values)
    {
        var samples = _samples;
        var count = Math.Clamp(samples.Length - firstSample, 0, values.Length);
        for (var i = 0; i < count; i++)
        {
            samples[firstSample + i] = (short)Math.Clamp(MathF.Round(values[i] * 32768), short.MinValue, short.MaxValue);
        }

        return count;
    }

    private void MakeRoom()
    {
        lock (_gate)
        {
            _samples = IsAlive ? new short[FrameCount * Channels] : [];
        }
    }

    private void Unpack(SoundFile file)
    {
        using (file)
        {
            MakeRoom();
            Guard.Run(TakeAll, file, $"the unpacking of sound '{Name}'");
        }

        // A file that is damaged, or promised more than it holds, ends in silence.
        Volatile.Write(ref _readyFrames, FrameCount);
    }

    private void TakeAll(SoundFile file)
    {
        var part = new float[8192 * Channels];
        var written = 0;
        while (IsAlive && written < FrameCount * Channels && file.Read(part) is > 0 and var count)
        {
            written += Write(written, part.AsSpan(0, count));
            Volatile.Write(ref _readyFrames, written / Channels);
        }
    }
}
