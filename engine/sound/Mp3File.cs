/*
 * Unpacks an MP3 held in memory through NLayer, whose reader counts in bytes of float samples, not
 * frames.
 */
using NLayer;

namespace Zerin.Engine;

#pragma warning disable CA1001 // It reads from memory: there is nothing to close.
internal sealed class Mp3File : SoundFile
#pragma warning restore CA1001
{
    private readonly MpegFile _reader;

    public Mp3File(byte[] bytes)
    {
        _reader = new MpegFile(new MemoryStream(bytes));
        SampleRate = _reader.SampleRate;
        Channels = _reader.Channels;
        // 352800 bytes in stereo make 44100 frames; a count too large for int throws.
        FrameCount = checked((int)(_reader.Length / sizeof(float) / Channels));
    }

    public override int Read(Span<float> target) => _reader.ReadSamples(target);

    /// <summary>
    /// Widened to long before multiplying, since the byte position can pass int where the frame
    /// doesn't.
    /// </summary>
    public override void MoveTo(int frame) => _reader.Position = (long)frame * Channels * sizeof(float);
}
