namespace Zerin.Engine;

/// <summary>
/// The samples of a clip, in parts of a fifth of a second. Of a long one, such as music, only those are there that are
/// heard about now: a minute takes 10 MB.
/// </summary>
internal sealed class ClipSamples
{
    private const int FramesAPart = 8192;
    private const int MostPartsOfShortOnes = 100;
    private const int PartsAhead = 24;

    // Mouths follow a little behind what is heard, and what is broken off fades.
    private const int PartsAround = 8;

    private const int ReadAtOnce = 1024;

    private readonly string _name;
    private readonly int _frameCount;
    private readonly int _channels;
    private readonly short[]?[] _parts;
    private readonly Lock _unpacking = new();

    // Already heard, and used again: music that plays for minutes would fill the memory with them.
    private readonly Stack<short[]> _heard = [];
    private Task _work = Task.CompletedTask;
    private SoundFile? _file;
    private int _nextOfFile;
    private bool _isDamaged;
    private volatile bool _isReleased;

    public ClipSamples(string name, SoundFile file) : this(name, file.FrameCount, file.Channels) => _file = file;

    private ClipSamples(string name, int frameCount, int channels)
    {
        (_name, _frameCount, _channels) = (name, frameCount, channels);
        _parts = new short[]?[(frameCount + FramesAPart - 1) / FramesAPart];
    }

    private bool IsLong => _parts.Length > MostPartsOfShortOnes;

    public static ClipSamples Silence(string name, int frameCount, int channels)
    {
        var samples = new ClipSamples(name, frameCount, channels);
        for (var i = 0; i < samples._parts.Length; i++)
        {
            samples._parts[i] = samples.NewPart(i);
        }

        return samples;
    }

    public bool IsReadyAt(int frame) => Volatile.Read(ref _parts[frame / FramesAPart]) is not null;

    /// <summary>What isn't unpacked is silent.</summary>
    public float At(int frame, int channel) =>
        _parts[frame / FramesAPart] is { } part ? part[(frame % FramesAPart * _channels) + channel] / 32768f : 0;

    /// <summary>Unpacks beside the loop what is heard from there on. To be called all the time meanwhile.</summary>
    public void Prepare(int frame)
    {
        if (_file is not null && _work.IsCompleted && !IsPrepared(frame))
        {
            _work = Background.Begin(() => Unpack(frame));
        }
    }

    public void Unpack(int frame)
    {
        lock (_unpacking)
        {
            if (_file is not { } file)
            {
                return;
            }

            var first = IsLong ? frame / FramesAPart : 0;
            for (var i = 0; i < (IsLong ? PartsAhead : _parts.Length) && !_isReleased; i++)
            {
                var part = (first + i) % _parts.Length;
                if (_parts[part] is null)
                {
                    Volatile.Write(ref _parts[part], Read(file, part));
                }
            }

            for (var i = PartsAhead + PartsAround; IsLong && i < _parts.Length - PartsAround; i++)
            {
                ref var part = ref _parts[(first + i) % _parts.Length];
                if (part?.Length == FramesAPart * _channels)
                {
                    _heard.Push(part);
                }

                part = null;
            }

            _file = IsLong ? _file : null;
        }
    }

    /// <summary>Copies them from a number counted over all channels, and waits until they are unpacked. What lies past the end is silent.</summary>
    public void CopyTo(Span<float> target, int firstSample)
    {
        lock (_unpacking)
        {
            for (var i = 0; i < target.Length; i++)
            {
                var (frame, channel) = Math.DivRem(firstSample + i, _channels);
                if (frame < _frameCount && !IsReadyAt(frame))
                {
                    Unpack(frame);
                }

                target[i] = frame < _frameCount ? At(frame, channel) : 0;
            }
        }
    }

    /// <summary>Overwrites samples from that place on; returns how many there was room for.</summary>
    public int Write(int firstSample, ReadOnlySpan<float> values)
    {
        var count = Math.Clamp((_frameCount * _channels) - firstSample, 0, values.Length);
        for (var i = 0; i < count; i++)
        {
            var (part, place) = Math.DivRem(firstSample + i, FramesAPart * _channels);
            _parts[part]![place] = ToSample(values[i]); // Only what was silence is written to.
        }

        return count;
    }

    /// <summary>Ends the unpacking. Whoever still plays it fades out with what is there.</summary>
    public void Release() => _isReleased = true;

    private static short ToSample(float value) => (short)Math.Clamp(MathF.Round(value * 32768), short.MinValue, short.MaxValue);

    private bool IsPrepared(int frame)
    {
        for (var i = 0; i < PartsAhead / 2; i++)
        {
            if (_parts[((frame / FramesAPart) + i) % _parts.Length] is null)
            {
                return false;
            }
        }

        return true;
    }

    private short[] NewPart(int part)
    {
        var length = Math.Min(FramesAPart, _frameCount - (part * FramesAPart)) * _channels;
        if (length < FramesAPart * _channels || !_heard.TryPop(out var samples))
        {
            return new short[length];
        }

        samples.AsSpan().Clear();
        return samples;
    }

    /// <summary>A file that is damaged, or promised more than it holds, ends in silence.</summary>
    private short[] Read(SoundFile file, int part)
    {
        var samples = NewPart(part);
        _isDamaged = _isDamaged || !Guard.Run(Fill, samples, $"the unpacking of sound '{_name}'");
        _nextOfFile = part + 1;
        return samples;

        void Fill(short[] target)
        {
            if (part != _nextOfFile)
            {
                file.MoveTo(part * FramesAPart);
            }

            Span<float> values = stackalloc float[ReadAtOnce * _channels];
            var filled = 0;
            while (filled < target.Length && file.Read(values[..Math.Min(values.Length, target.Length - filled)]) is > 0 and var count)
            {
                foreach (var value in values[..count])
                {
                    target[filled++] = ToSample(value);
                }
            }
        }
    }
}
