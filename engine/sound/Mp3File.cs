using NLayer;

namespace Zerin.Engine;

internal sealed class Mp3File : SoundFile
{
    private readonly MpegFile _reader;

    public Mp3File(byte[] bytes)
    {
        _reader = new MpegFile(new MemoryStream(bytes));
        SampleRate = _reader.SampleRate;
        Channels = _reader.Channels;
        FrameCount = checked((int)(_reader.Length / sizeof(float) / Channels));
    }

    public override int Read(float[] target) => _reader.ReadSamples(target, 0, target.Length);

    public override void Dispose() => _reader.Dispose();
}
