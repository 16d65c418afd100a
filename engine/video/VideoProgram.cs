using System.Diagnostics;
using System.Globalization;

namespace Zerin.Engine;

/// <summary>The running ffmpeg, which unpacks one video and writes it into a pipe.</summary>
internal sealed class VideoProgram(string name) : IDisposable
{
    private const string LargestSize =
        "scale=w='min(1920,iw)':h='min(1080,ih)':force_original_aspect_ratio=decrease:force_divisible_by=2";

    private readonly Lock _gate = new();
    private readonly TaskCompletionSource _hasIntroducedSource = new();
    private Process? _process;
    private bool _isDisposed;

    /// <summary>Length of the source in seconds, 0 where it doesn't tell.</summary>
    public double Length { get; private set; }

    /// <summary>What it said last: the reason when nothing came.</summary>
    public string LastWords { get; private set; } = "it holds no pictures";

    public static bool IsWeb(string source) => source.StartsWith("http", StringComparison.OrdinalIgnoreCase);

    /// <summary>Gives the pipe; null when it was disposed before.</summary>
    public Stream? Start(string source, double startSeconds)
    {
        lock (_gate)
        {
            if (_isDisposed)
            {
                return null;
            }

            var order = new ProcessStartInfo(name) { RedirectStandardOutput = true, RedirectStandardError = true };
            var isWeb = IsWeb(source);
            string[] arguments =
            [
                "-hide_banner", "-nostdin", "-nostats", "-threads", "2",
                // A list on the web must not lead to files of this computer.
                "-protocol_whitelist", isWeb ? "http,https,tcp,tls,crypto" : "file",
                .. isWeb ? new[] { "-rw_timeout", "15000000" } : [],
                // Anything else, an error page in plain text for example, would be shown as a picture of its letters.
                "-format_whitelist", "mov,matroska,avi,ogg,mpegts,hls",
                "-ss", startSeconds.ToString("F6", CultureInfo.InvariantCulture), "-i", source,
                "-map", "0:v:0", "-map", "0:a:0?",
                "-vf", $"{LargestSize},vflip", "-c:v", "rawvideo", "-pix_fmt", "rgba",
                // Made stereo by the program, a single channel would lose a third of its loudness.
                "-af", "aformat=channel_layouts=mono|stereo", "-c:a", "pcm_s16le", "-ar", $"{SoundMix.SampleRate}",
                "-f", "avi", "pipe:1",
            ];
            foreach (var argument in arguments)
            {
                order.ArgumentList.Add(argument);
            }

            // What this computer serves itself is not fetched by way of a proxy.
            order.Environment["no_proxy"] = $"{Environment.GetEnvironmentVariable("no_proxy")},127.0.0.1,localhost";

            var process = new Process { StartInfo = order };
            process.ErrorDataReceived += (_, said) => Hear(said.Data, source);
            process.Start();
            process.BeginErrorReadLine();
            _process = process;
            return process.StandardOutput.BaseStream;
        }
    }

    /// <summary>Returns when it has told the length, which may come after the first picture.</summary>
    public void WaitForIntroduction() => _hasIntroducedSource.Task.GetAwaiter().GetResult();

    /// <summary>Ends the program at once, whatever it is doing.</summary>
    public void Dispose()
    {
        lock (_gate)
        {
            _isDisposed = true;
            _process?.Kill(); // Harmless when it has ended.
            _process?.Dispose();
            _process = null;
            _hasIntroducedSource.TrySetResult();
        }
    }

    private void Hear(string? line, string source)
    {
        const string LengthLabel = "Duration: ";
        var place = line?.IndexOf(LengthLabel, StringComparison.Ordinal) ?? -1;
        if (line is null || line.StartsWith("Stream mapping", StringComparison.Ordinal))
        {
            _hasIntroducedSource.TrySetResult();
        }
        else if (place >= 0)
        {
            var length = line[(place + LengthLabel.Length)..].Split(',')[0];
            Length = TimeSpan.TryParse(length, CultureInfo.InvariantCulture, out var known) ? known.TotalSeconds : 0;
        }
        else if (line.Length > 0)
        {
            // Addresses can hold secrets, and errors end in logs.
            LastWords = line.Replace(source + ": ", "", StringComparison.Ordinal).Replace(source, "the video", StringComparison.Ordinal);
        }
    }
}
