using System.Diagnostics;
using System.Globalization;
using ContentPack.Building;
using Zerin.Engine;

namespace ContentPack.Films;

/// <summary>Plays a film without a window and writes down every picture and sound.</summary>
public static class FilmMaker
{
    private const int PicturesASecond = 30;
    private const int LongestSeconds = 60;

    public static byte[] Make(Film film)
    {
        var folder = Directory.CreateTempSubdirectory("film");
        try
        {
            var (silent, whole) = (Path.Combine(folder.FullName, "silent.mp4"), Path.Combine(folder.FullName, "whole.mp4"));
            var seconds = Shoot(film, silent);
            Run([.. MixOf(film.Sounds, silent, seconds), whole], _ => { });
            return File.ReadAllBytes(whole);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    private static double Shoot(Film film, string file)
    {
        using var game = new GameDriver(width: Film.Width, height: Film.Height);
        Scene.Register("Film", film.Build);
        Scene.Load("Film");
        game.Step(2);
        var start = Time.Now;
        Loop.Forget(film.Play());
        var count = 0;
        Run(
            [
                "-f", "rawvideo", "-pix_fmt", "rgba", "-s", $"{Film.Width}x{Film.Height}", "-framerate", $"{PicturesASecond}", "-i", "-",
                "-vf", "vflip", "-c:v", "libx264", "-preset", "fast", "-crf", "23", "-pix_fmt", "yuv420p", file,
            ],
            pictures =>
            {
                for (; !film.IsOver; count++)
                {
                    if (count > LongestSeconds * PicturesASecond || game.Errors is [_, ..])
                    {
                        throw new SourceException(film.File, "", $"the film does not come to its end: {game.Errors.FirstOrDefault()}");
                    }

                    using var picture = game.TakePicture();
                    pictures.Write(picture.ReadPixels());
                    game.Step(60 / PicturesASecond);
                }
            });
        for (var i = 0; i < film.Sounds.Count; i++)
        {
            film.Sounds[i] = film.Sounds[i] with { At = film.Sounds[i].At - start };
        }

        return (double)count / PicturesASecond;
    }

    private static IEnumerable<string> MixOf(List<FilmSound> sounds, string silent, double seconds)
    {
        var invariant = CultureInfo.InvariantCulture;
        var parts = sounds.Select((sound, i) => string.Create(
            invariant, $"[{i + 1}:a]aformat=sample_rates=44100:channel_layouts=stereo,volume={sound.Volume},adelay={(int)(sound.At * 1000)}:all=1[s{i}];"));
        var all = string.Concat(sounds.Select(static (_, i) => $"[s{i}]"));
        var mix = string.Create(
            invariant,
            $"{string.Concat(parts)}{all}amix=inputs={sounds.Count}:normalize=0,alimiter=limit=0.9,afade=out:st={seconds - 0.6}:d=0.6[mix]");
        return
        [
            "-i", silent, .. sounds.SelectMany(static sound => new[] { "-i", sound.File }), "-filter_complex", mix,
            "-map", "0:v", "-map", "[mix]", "-c:v", "copy", "-c:a", "aac", "-b:a", "128k",
            "-t", seconds.ToString(invariant), "-movflags", "+faststart",
        ];
    }

    private static void Run(IEnumerable<string> arguments, Action<Stream> feed)
    {
        using var encoder = Process.Start(new ProcessStartInfo("ffmpeg", ["-loglevel", "error", "-y", .. arguments])
        {
            RedirectStandardInput = true,
        })!; // A new process always comes back.
        using (var input = encoder.StandardInput)
        {
            feed(input.BaseStream);
        }

        encoder.WaitForExit();
        if (encoder.ExitCode != 0)
        {
            throw new SourceException("ffmpeg", "", "it could not write a film; it said why above");
        }
    }
}
