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

    public static float[] Read(string file)
    {
        using var clip = AudioClip.Decode(file, File.ReadAllBytes(file)) ?? throw new SourceException(file, "", "this is no sound");
        var samples = new float[(int)Math.Round(clip.Length * (double)clip.SampleRate) * clip.Channels];
        clip.ReadSamples(samples);
        return samples;
    }

    /// <summary>The same sound always gives the same file, byte for byte.</summary>
    public static void Write(string file, ReadOnlySpan<float> samples, string text, IEnumerable<double> moments)
    {
        var seconds = string.Join(' ', moments.Select(static moment => moment.ToString("0.00", CultureInfo.InvariantCulture)));
        var part = Path.ChangeExtension(file, ".part");
        using (var encoder = Process.Start(new ProcessStartInfo("ffmpeg",
        [
            "-v", "error", "-y", "-f", "f32le", "-ar", $"{Rate}", "-ac", "1", "-i", "-", "-c:a", "libvorbis", "-b:a", "48k",
            "-fflags", "+bitexact", "-flags:a", "+bitexact", "-metadata", $"title={text}", "-metadata", $"moments={seconds}", "-metadata", $"edition={Edition}", "-f", "ogg", part,
        ])
        { RedirectStandardInput = true })!) // A new process always comes back.
        {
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

        File.Move(part, file, overwrite: true);
    }
}
