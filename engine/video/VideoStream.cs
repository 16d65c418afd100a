using System.ComponentModel;
using System.Net;
using System.Runtime.InteropServices;

namespace Zerin.Engine;

/// <summary>
/// A video on its way from one place on. Only a few pictures are unpacked ahead: the full pipe holds the program back.
/// </summary>
internal sealed class VideoStream(string source, double startSeconds, string program = "ffmpeg") : IVideoStream
{
    private const int PicturesAhead = 4;

    private static readonly HttpClient Web = new() { Timeout = TimeSpan.FromSeconds(5) };

    private readonly VideoProgram _program = new(program);
    private readonly Queue<VideoPicture> _ready = new();
    private readonly Stack<VideoPicture> _free = new();
    private AviReader? _reader;
    private byte[] _samples = [];
    private long _pictureCount;
    private bool _isDisposed;

    public int Width => _reader?.Width ?? 0;
    public int Height => _reader?.Height ?? 0;
    public double FramesPerSecond => _reader?.FramesPerSecond ?? 0;

    /// <summary>Length of the whole source in seconds, 0 where it doesn't tell.</summary>
    public double Length => _program.Length;

    /// <summary>Where the last picture ends; infinite until it has come.</summary>
    public double End { get; private set; } = double.PositiveInfinity;

    public StreamTrack Sound { get; } = new(startSeconds);

    /// <summary>
    /// Returns when the first picture is there, or with the reason why none will come. To be called beside the loop.
    /// </summary>
    public string? Open()
    {
        if (source.Length == 0)
        {
            return "it has no address";
        }

        // Only to say the same, the program would take a quarter of a second of the processor.
        if (VideoProgram.IsWeb(source) ? IsGone(source) : !File.Exists(source))
        {
            return "there is no such file";
        }

        try
        {
            if (_program.Start(source, startSeconds) is not { } pipe)
            {
                return "it is not wanted any more";
            }

            _reader = new AviReader(pipe);
            while (_ready.Count == 0)
            {
                if (!ReadPart(_reader))
                {
                    _program.WaitForIntroduction();
                    pipe.Dispose();
                    return _program.LastWords;
                }
            }

            _program.WaitForIntroduction();
            Loop.Forget(Background.Begin(() => ReadOn(pipe, _reader), mostlyWaits: true));
            return null;
        }
        catch (Win32Exception)
        {
            return $"the program {program} is missing";
        }
    }

    /// <summary>Whether the server says so. In any other case the program finds out what is wrong.</summary>
    private static bool IsGone(string source)
    {
        try
        {
            using var question = new HttpRequestMessage(HttpMethod.Head, source);
            using var answer = Web.Send(question);
            return answer.StatusCode == HttpStatusCode.NotFound;
        }
        catch (Exception e) when (e is HttpRequestException or OperationCanceledException or UriFormatException)
        {
            return false;
        }
    }

    Task<string?> IVideoStream.Open() => Background.Run(Open, CancellationToken.None);

    public bool IsSpeakingAt(double seconds) => false;

    public void Show(VideoScreen screen, double seconds)
    {
        if (Take(seconds) is { } picture)
        {
            screen.Show(picture, Width, Height);
            GiveBack(picture);
        }
    }

    /// <summary>The newest picture that is due, or null. It has to be given back.</summary>
    public VideoPicture? Take(double seconds)
    {
        VideoPicture? newest = null;
        lock (_ready)
        {
            while (_ready.TryPeek(out var next) && next.Seconds <= seconds)
            {
                GiveBack(newest);
                newest = _ready.Dequeue();
            }
        }

        return newest;
    }

    public void GiveBack(VideoPicture? picture)
    {
        if (picture is null)
        {
            return;
        }

        lock (_ready)
        {
            _free.Push(picture);
            Monitor.Pulse(_ready);
        }
    }

    /// <summary>Ends the program at once, whatever it is doing.</summary>
    public void Dispose()
    {
        Sound.FadeOut();
        _program.Dispose();
        lock (_ready)
        {
            _isDisposed = true;
            Monitor.PulseAll(_ready);
        }
    }

    private void ReadOn(Stream pipe, AviReader reader)
    {
        using (pipe)
        {
            while (ReadPart(reader))
            {
                // Each part goes where it belongs.
            }
        }

        End = startSeconds + (_pictureCount / FramesPerSecond);
    }

    private bool ReadPart(AviReader reader)
    {
        try
        {
            switch (reader.Next())
            {
                case AviPart.Sound:
                    if (_samples.Length < reader.Length)
                    {
                        _samples = new byte[reader.Length];
                    }

                    reader.Read(_samples.AsSpan(0, reader.Length));
                    Sound.Write(MemoryMarshal.Cast<byte, short>(_samples.AsSpan(0, reader.Length)), reader.Channels);
                    return true;
                case AviPart.Picture when reader.Length == 0:
                    _pictureCount++; // The picture before stays.
                    return true;
                case AviPart.Picture:
                    return ReadPicture(reader);
                default:
                    return false;
            }
        }
        catch (IOException)
        {
            return false; // The program was ended in the middle of a part.
        }
    }

    private bool ReadPicture(AviReader reader)
    {
        if (WaitForRoom(reader.Length) is not { } picture)
        {
            return false;
        }

        reader.Read(picture.Pixels);
        picture.Seconds = startSeconds + (_pictureCount++ / FramesPerSecond);
        lock (_ready)
        {
            _ready.Enqueue(picture);
        }

        return true;
    }

    private VideoPicture? WaitForRoom(int length)
    {
        lock (_ready)
        {
            while (!_isDisposed && _free.Count == 0 && _ready.Count >= PicturesAhead)
            {
                Monitor.Wait(_ready);
            }

            return _isDisposed ? null : _free.TryPop(out var picture) ? picture : new VideoPicture(length);
        }
    }
}
