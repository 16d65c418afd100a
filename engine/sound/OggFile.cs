using System.Buffers.Binary;
using NVorbis;

namespace Zerin.Engine;

/// <summary>Most sounds are loaded and never heard, and the tables that unpack them take time and room: they wait for the first read.</summary>
internal sealed class OggFile : SoundFile
{
    // Where the first page names channels and rate, and where each page says how many samples there were up to its end.
    private const int KindAt = 28;
    private const int ChannelsAt = 39;
    private const int RateAt = 40;
    private const int PositionAt = 6;
    private const int SerialAt = 14;
    private const int PageHead = 27;

    // Asked for more than is left, its reader may never come back. How much that is can change with each packet, as some files begin
    // late: so it is asked for no more than the shortest packet holds.
    private const int FramesAtOnce = 32;

    private readonly byte[] _bytes;
    private Lazy<VorbisReader> _reader;
    private int _next;

    public OggFile(byte[] bytes)
    {
        _bytes = bytes;
        _reader = Begin();
        var last = LastPage(bytes);
        if (last > 0 && last + PageHead <= bytes.Length && bytes.AsSpan(KindAt).StartsWith("\u0001vorbis"u8))
        {
            SampleRate = BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(RateAt));
            Channels = bytes[ChannelsAt];
            FrameCount = checked((int)BinaryPrimitives.ReadInt64LittleEndian(bytes.AsSpan(last + PositionAt)));
        }
        else
        {
            // Its own reader knows best what is wrong with it.
            (SampleRate, Channels, FrameCount) = (_reader.Value.SampleRate, _reader.Value.Channels, checked((int)_reader.Value.TotalSamples));
        }
    }

    public override int Read(Span<float> target)
    {
        var framesLeft = Math.Min(FramesAtOnce, FrameCount - _reader.Value.SamplePosition);
        var count = framesLeft <= 0 ? 0 : _reader.Value.ReadSamples(target[..Math.Min(target.Length, (int)framesLeft * Channels)]);
        _next += count / Channels;
        return count;
    }

    public override void MoveTo(int frame)
    {
        // Sent to a place, its reader may come out beside it, or never. Read on from the start it is right, and a minute takes some 0.2 s.
        if (frame < _next)
        {
            (_reader, _next) = (Begin(), 0);
        }

        var passed = new float[FramesAtOnce * Channels];
        while (_next < frame && Read(passed.AsSpan(0, Math.Min(passed.Length, (frame - _next) * Channels))) > 0)
        {
        }
    }

    private Lazy<VorbisReader> Begin() => new(() => new VorbisReader(new MemoryStream(_bytes)));

    /// <summary>Only the first of several sounds in a file is read. Each has a number of its own.</summary>
    private static int LastPage(ReadOnlySpan<byte> bytes)
    {
        var page = bytes.Length;
        do
        {
            page = bytes[..page].LastIndexOf("OggS\0"u8);
        }
        while (page > 0 && !bytes[Math.Min(page + SerialAt, bytes.Length)..].StartsWith(bytes.Slice(SerialAt, sizeof(int))));

        return page;
    }
}
