namespace Zerin.Engine;

/// <summary>A sound file of any kind that the game can read. It lies in memory, so nothing has to be closed.</summary>
internal abstract class SoundFile
{
    public int SampleRate { get; protected init; }
    public int Channels { get; protected init; }

    /// <summary>Its whole length in samples of one channel.</summary>
    public int FrameCount { get; protected init; }

    /// <summary>Gives the next samples, channel beside channel, and their number; 0 at the end.</summary>
    public abstract int Read(Span<float> target);

    /// <summary>The next samples are those from that frame on; a frame holds one of each channel.</summary>
    public abstract void MoveTo(int frame);

    /// <summary>Null when the bytes are no sound.</summary>
    public static SoundFile? Open(string name, byte[] bytes)
    {
        try
        {
            var file = OpenByKind(name, bytes);
            return file is { SampleRate: > 0, Channels: > 0 and <= 8, FrameCount: >= 0 } ? file : null;
        }
#pragma warning disable CA1031 // Each reader has errors of its own for broken files.
        catch (Exception e)
#pragma warning restore CA1031
        {
            Log.Warning($"Sound '{name}' can't be read and stays silent ({e.Message}).");
            return null;
        }
    }

    private static SoundFile? OpenByKind(string name, byte[] bytes)
    {
        var start = bytes.AsSpan();
        if (start.StartsWith("OggS"u8))
        {
            return new OggFile(bytes);
        }

        if (start.StartsWith("RIFF"u8))
        {
            return new WavFile(bytes);
        }

        var looksLikeMp3 = start.StartsWith("ID3"u8) || (start.Length > 1 && start[0] == 0xFF && (start[1] & 0xE0) == 0xE0);
        return looksLikeMp3 || name.EndsWith(".mp3", StringComparison.OrdinalIgnoreCase) ? new Mp3File(bytes) : null;
    }
}
