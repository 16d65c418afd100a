using System.Diagnostics;
using System.Globalization;
using System.Runtime.InteropServices;
using ContentPack.Building;
using Zerin.Engine;

namespace ContentPack.Recorder.Sound;

/// <summary>Recordings as the game plays them: Ogg, mono.</summary>
internal static class SoundFile
{
    public const int Rate = 44100;

    /// <summary>Of the way in which lines are spoken, as a remark in each file. Whoever changes it makes all be recorded again.</summary>
    public const string Edition = "2";

    /// <summary>-1 dB.</summary>
    public const float HighestPeak = 0.891f;

    private const double MostLufsOff = 0.5;
    private const int MostCorrections = 3;

    public static float[] Read(string file)
    {
        using var clip = AudioClip.Decode(file, File.ReadAllBytes(file)) ?? throw new SourceException(file, "", "this is no sound");
        var samples = new float[(int)Math.Round(clip.Length * (double)clip.SampleRate) * clip.Channels];
        clip.ReadSamples(samples);
        return samples;
    }

    /// <summary>
    /// The same sound always gives the same file, byte for byte. Ogg makes a hiss louder, and the crack of a "t" much louder:
    /// what comes out of it is measured, and written once more with as much less.
    /// </summary>
    /// <param name="lufs">How loud it shall be heard.</param>
    public static void Write(string file, float[] samples, double lufs, string text, IEnumerable<double> moments)
    {
        var seconds = string.Join(' ', moments.Select(static moment => moment.ToString("0.00", CultureInfo.InvariantCulture)));
        var part = Path.ChangeExtension(file, ".part");
        Encode(part, samples, text, seconds);
        for (var (round, ceiling) = (0, Mastering.Ceiling); round < MostCorrections; round++)
        {
            var heard = Read(part);
            var (peak, tooLoud) = (heard.Max(MathF.Abs), Loudness.Of(heard) - lufs);
            if (peak <= HighestPeak && Math.Abs(tooLoud) < MostLufsOff)
            {
                break;
            }

            ceiling *= Math.Min(1, HighestPeak / peak);
            samples = Mastering.Turn(samples, -tooLoud, ceiling);
            Encode(part, samples, text, seconds);
        }

        File.Move(part, file, overwrite: true);
    }

    /// <summary>How it will be heard. A sound that is hardly itself may be another one in a file.</summary>
    public static float[] AsHeard(ReadOnlySpan<float> samples)
    {
        var file = Path.GetTempFileName();
        try
        {
            Encode(file, samples, "", "");
            return Read(file);
        }
        finally
        {
            File.Delete(file);
        }
    }

    private static void Encode(string file, ReadOnlySpan<float> samples, string text, string seconds)
    {
        using var encoder = Process.Start(new ProcessStartInfo("ffmpeg",
        [
            "-v", "error", "-y", "-f", "f32le", "-ar", $"{Rate}", "-ac", "1", "-i", "-", "-c:a", "libvorbis", "-b:a", "48k",
            "-fflags", "+bitexact", "-flags:a", "+bitexact",
            "-metadata", $"title={text}", "-metadata", $"moments={seconds}", "-metadata", $"edition={Edition}", "-f", "ogg", file,
        ])
        { RedirectStandardInput = true })!; // A new process always comes back.
        using (var input = encoder.StandardInput.BaseStream)
        {
            input.Write(MemoryMarshal.AsBytes(samples));
        }

        encoder.WaitForExit();
        if (encoder.ExitCode != 0)
        {
            throw new SourceException(file, "", "ffmpeg could not write it; it said why above");
        }
    }
}
