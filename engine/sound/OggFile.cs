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
    private const int PageHead = 27;

    private readonly Lazy<VorbisReader> _reader;

    public OggFile(byte[] bytes)
    {
        _reader = new(() => new VorbisReader(new MemoryStream(bytes)));
        var last = bytes.AsSpan().LastIndexOf("OggS\0"u8);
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

    public override int Read(Span<float> target) => _reader.Value.ReadSamples(target);

    public override void MoveTo(int frame)
    {
        try
        {
            _reader.Value.SeekTo(frame);
        }
        catch (InvalidDataException)
        {
            // It takes the last second for damaged, as that ends early. Read on from the start it is right.
            _reader.Value.SeekTo(0);
            var passed = new float[4096 * Channels];
            for (var left = frame * Channels; left > 0 && Read(passed.AsSpan(0, Math.Min(left, passed.Length))) is > 0 and var count; left -= count)
            {
            }
        }
    }
}
