/*
 * Plays a generated four-second film through a VideoPlayer in a stepped game and checks its
 * pictures, sound, events and child processes. The constructor puts an image and the player on one
 * node and records the player's events in a list that the tests compare. WaitFor and WatchToItsEnd
 * let the game run until an event or the end of playback, and Look turns the current texture into
 * words. The class fixture makes the film once, while each test has its own driver, player and
 * list.
 */
using System.Diagnostics;

namespace Zerin.Engine.Tests;

public sealed class VideoTests : IClassFixture<VideoTests.Film>, IDisposable
{
    /// <summary>
    /// In seconds. It decides both whether the sound test tries again and whether it passes; at 25
    /// pictures a second it is three pictures.
    /// </summary>
    private const double MostApart = 0.12;

    private readonly Ear _ear = new();
    private readonly GameDriver _driver;
    private readonly Image _image = new();
    private readonly VideoPlayer _player = new();
    private readonly List<string> _events = [];
    private readonly string _film;

    public VideoTests(Film film)
    {
        _film = film.Path;
        _driver = new GameDriver(devices => devices with { Sound = _ear });
        new Node("Screen", _image, _player).SetParent(null);
        _driver.Step(2);
        _player.Started += () => _events.Add("started");
        _player.EndReached += () => _events.Add("end");
        _player.Failed += _ => _events.Add("failed");
    }

    public void Dispose() => _driver.Dispose();

    [Fact]
    public void An_address_plays_from_its_first_picture_to_its_end()
    {
        _player.Url = _film;
        _player.Play();
        Assert.True(_player.IsPlaying);
        // Play returns before the film is opened: the player already counts as playing, but the
        // length is unknown and no event has come.
        Assert.Equal(0, _player.Length);
        Assert.Empty(_events);
        WaitFor("started");
        Assert.Equal(4, _player.Length, 0.03);
        // 4 seconds at 25 pictures a second.
        Assert.Equal(100, _player.FrameCount, 1.0);
        Assert.Equal("red above blue", Look());

        var looks = new List<string>();
        WatchToItsEnd(5, () => looks.Add(Look())); // Faster than a person would see it, but no faster than it can be unpacked.

        // Distinct keeps the order of first appearance, so this also fails if the image was ever
        // empty or of another colour on the way.
        Assert.Equal(["red above blue", "green above blue"], looks.Distinct());
        Assert.Equal(4, _player.Time, 0.03);
        Assert.Equal(["started", "end"], _events);
    }

    [Fact]
    public void A_jump_shows_the_new_place_also_during_a_pause()
    {
        _player.Url = $"file://{_film}";
        _player.Play();
        _player.Time = 3;
        // A time set before the film has started isn't reported back yet.
        Assert.Equal(0, _player.Time);
        WaitFor("started");

        _player.Pause();
        _player.Frame = 60;
        // Set without a step in between, so the later jump has to win: frame 75 at 25 a second is
        // the 3 seconds checked below, frame 60 would be 2.4.
        _player.Frame = 75;
        _driver.RunUntil(() => Look() == "green above blue", maxSeconds: 1000);
        Assert.Equal(3, _player.Time);
        Assert.True(_player.IsPaused);
        _player.Play();
        WaitFor("end");
        Assert.Equal(["started", "end"], _events);
    }

    [Fact]
    public void Its_sound_goes_through_the_given_source_in_step_with_the_picture()
    {
        _player.Clip = new VideoClip("film", _film, 4, 64, 32);
        _player.Sound = new AudioSource { Group = AudioMixer.Default.Find("Video") };
        // Zero means "not met yet" for both times, so the lambda below writes each of them only
        // once a round.
        var (loudest, firstTone, firstGreen) = (0f, 0.0, 0.0);

        // On a busy computer both may come late, one more than the other. Then it gets more time to unpack them.
        for (var pause = 10; pause <= 160 && (pause == 10 || Math.Abs(firstGreen - firstTone) > MostApart); pause *= 2)
        {
            // Without this, WaitFor would find the "started" of the round before and return at
            // once.
            _events.Clear();
            _player.Play();
            WaitFor("started");
            (loudest, firstTone, firstGreen) = (0, 0, 0);
            WatchToItsEnd(pause, () =>
            {
                // Hear steps the game itself, here by one step (1/60 s times 60), and gives that
                // step's 800 samples of the left side.
                var heard = _ear.Hear(_driver.Game, 1 / 60f).Max();
                loudest = Math.Max(loudest, heard);
                firstTone = firstTone == 0 && heard > 0.1f ? _player.Time : firstTone;
                firstGreen = firstGreen == 0 && Look() == "green above blue" ? _player.Time : firstGreen;
            });
        }

        // Also rules out that both times stayed 0, which the next comparison alone would accept.
        Assert.InRange(firstGreen, 2, 4);
        Assert.Equal(firstGreen, firstTone, MostApart);
        // The film's tone has a peak of 1/8, which volume=4 raises to 0.5.
        Assert.Equal(0.5f, loudest, 0.05f);
    }

    [Fact]
    public void A_missing_or_broken_clip_fails_and_then_ends_while_an_address_only_fails()
    {
        var broken = Path.GetTempFileName();
        File.WriteAllText(broken, "<html>This is no video, but letters could be shown.</html>");
        foreach (var clip in new[] { null, new VideoClip("broken", broken, 3, 64, 32), new VideoClip("gone", "/gone.mp4", 3, 64, 32) })
        {
            _events.Clear();
            _player.Clip = clip;
            _player.Play();
            // Play itself reports nothing, even for a clip that is null; the failure arrives while
            // the game runs.
            Assert.Empty(_events);
            WaitFor("failed");
            Assert.Equal(["failed"], _events);
            _driver.Step();
            Assert.Equal(["failed", "end"], _events);
        }

        _events.Clear();
        _player.Url = "http://127.0.0.1:9/film.mp4?token=secret";
        _player.Play();
        WaitFor("failed");
        // Gives an "end" time to show up, which for a clip comes one step after the failure.
        _driver.Step(10);
        Assert.Equal(["failed"], _events);
        File.Delete(broken);
    }

    [Fact]
    public void A_missing_program_is_named()
    {
        using var stream = new VideoStream(_film, 0, program: "ffmpeg-of-nobody");
        Assert.Equal("the program ffmpeg-of-nobody is missing", stream.Open());
    }

    [Fact]
    public void No_program_is_left_when_a_player_stops_or_the_game_ends()
    {
        _player.Url = _film;
        _player.Play();
        WaitFor("started");
        Assert.Equal(1, RunningPrograms());
        // Destroyed in the middle of the film: the program has to go with the next step, and the
        // last check shows that no "end" is raised.
        _player.Node.Destroy();
        _driver.Step();
        Assert.Equal(0, RunningPrograms());

        var other = new VideoPlayer { Url = _film };
        new Node("Other", other).SetParent(null);
        other.Play();
        _driver.RunUntil(() => RunningPrograms() == 1);
        // The test class disposes the driver once more afterwards, so a second call has to be
        // harmless.
        _driver.Dispose();
        Assert.Equal(0, RunningPrograms());
        Assert.Equal(["started"], _events);
    }

    /// <summary>
    /// The sleep gives the decoding program real time between two looks. Call it only while the
    /// player is playing, or it returns after a single look.
    /// </summary>
    private void WatchToItsEnd(int pauseMs, Action watch) => _driver.RunUntil(
        () =>
        {
            Thread.Sleep(pauseMs);
            watch();
            return !_player.IsPlaying;
        },
        maxSeconds: 1000,
        what: "the end of the film");

    private void WaitFor(string news) => _driver.RunUntil(() => _events.Contains(news), maxSeconds: 1000);

    /// <summary>Waits a little for programs that are just ending.</summary>
    private int RunningPrograms()
    {
        // Anything but 0 lets the loop begin. It stops early only at 0, so a count of 1 is the one
        // found after all 50 tries.
        var count = -1;
        for (var i = 0; i < 50 && count != 0; i++)
        {
            // Other tests may run ffmpeg at the same time; only programs with this film's unique
            // path on their command line count.
            count = Process.GetProcessesByName("ffmpeg").Count(HasFilmOpen);
            Thread.Sleep(2);
        }

        return count;
    }

    private bool HasFilmOpen(Process program)
    {
        try
        {
            return File.ReadAllText($"/proc/{program.Id}/cmdline").Contains(_film);
        }
        catch (IOException)
        {
            // The program ended between being listed and being read, so it no longer has the film
            // open.
            return false;
        }
    }

    private string Look()
    {
        var pixels = _image.Texture?.ReadPixels();
        return pixels is null ? "nothing" : $"{ColourAt(24)} above {ColourAt(8)}";

        string ColourAt(int row)
        {
            // Four bytes a pixel, 64 pixels a row, column 32 in the middle. Row 24 starts at (24 *
            // 64 + 32) * 4 = 6272; rows count from the bottom, so it lies in the upper half.
            var pixel = pixels.AsSpan(((row * 64) + 32) * 4, 4);
            // Compression shifts colours a little, hence ranges. Any other colour is given as
            // numbers, to be seen in the failed comparison.
            return pixel switch
            {
                [> 200, < 50, < 50, 255] => "red",
                [< 50, > 200, < 50, 255] => "green",
                [< 50, < 50, > 200, 255] => "blue",
                _ => $"({string.Join(' ', pixel.ToArray())})",
            };
        }
    }

    /// <summary>Two seconds of red above blue, then two of green above blue, with a tone in the second half.</summary>
    public sealed class Film : IDisposable
    {
        /// <summary>
        /// The box from y=16 keeps the lower half blue throughout. Lime is full green, which Look
        /// needs, as it asks for more than 200.
        /// </summary>
        public string Path { get; } = Ffmpeg.Make(
            ".mp4",
            "-f lavfi -i color=red:size=64x32:rate=25:duration=2 -f lavfi -i color=lime:size=64x32:rate=25:duration=2 " +
            "-f lavfi -i sine=frequency=440:duration=4 -filter_complex " +
            "[0][1]concat=n=2,drawbox=y=16:h=16:color=blue:t=fill[v];[2]volume=4:enable='gte(t,2)',volume=0:enable='lt(t,2)'[a] " +
            "-map [v] -map [a] -c:v libx264 -pix_fmt yuv420p -c:a aac");

        public void Dispose() => File.Delete(Path);
    }
}
