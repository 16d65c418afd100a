using NVorbis;

namespace Zerin.Engine;

internal sealed class OggFile : SoundFile
{
    private readonly VorbisReader _reader;

    public OggFile(byte[] bytes)
    {
        _reader = new VorbisReader(new MemoryStream(bytes));
        SampleRate = _reader.SampleRate;
        Channels = _reader.Channels;
        FrameCount = checked((int)_reader.TotalSamples);
    }

    public override int Read(float[] target) => _reader.ReadSamples(target, 0, target.Length);

    public override void Dispose() => _reader.Dispose();
}
