/*
 * Writes small films, pictures and a tone into a temporary folder, plays them through a
 * VideoPlayer in a scene and checks what is seen, heard and reported. The constructor prepares
 * files, scene and event list for each test; Play then waits for the start, HearToItsEnd follows
 * the sound, and BallAt finds the ball in a picture of the screen. Two tests go below the player,
 * one moving a FilmStage and one a FilmActor to given times.
 */
using System.Numerics;

namespace Zerin.Engine.Tests;

public sealed class FilmTests : IDisposable
{
    /// <summary>
    /// The ball rests at x -600 until 0.5 seconds, moves evenly and rests at 600 from 1.5 on. Tests
    /// make variants by replacing pieces of this text, and a piece that is not found leaves the
    /// film unchanged without a word, so keep the spelling and spaces in step.
    /// </summary>
    private const string Text = """
        {
          "seconds": 2,
          "actors": [{ "name": "ball", "picture": "ball.svg", "move": [[0.5, -600, 400], [1.5, 600, 400, "Linear"]] }],
          "sounds": [{ "file": "tone.ogg", "at": 1, "speaker": "ball" }],
          "captions": [{ "from": 0.5, "to": 1, "text": "A ball!" }]
        }
        """;

    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    private readonly Ear _ear = new();
    private readonly GameDriver _driver;
    private readonly VideoPlayer _player = new();
    private readonly List<string> _events = [];

    public FilmTests()
    {
        File.WriteAllText($"{_folder}/good.film", Text);
        File.WriteAllText($"{_folder}/poor.film", Text.Replace("tone.ogg", "gone.ogg", StringComparison.Ordinal));
        // Cut off in the middle, so the braces never close and it cannot be read as JSON.
        File.WriteAllText($"{_folder}/broken.film", Text[..100]);
        File.WriteAllText($"{_folder}/ball.svg", """<svg xmlns="http://www.w3.org/2000/svg" width="200" height="200"><rect width="200" height="200" fill="#f00"/></svg>""");
        var tone = Ffmpeg.Make(".ogg", "-f lavfi -i sine=frequency=440:duration=0.5 -af volume=4");
        // Moved into the folder so that Dispose deletes the tone with the rest.
        File.Move(tone, $"{_folder}/tone.ogg");
        // A tenth of 1920 by 1080 in each direction: x 0 of the film is column 96, and -600 is 96
        // - 60 = 36.
        _driver = new GameDriver(devices => devices with { Sound = _ear }, width: 192, height: 108);
        Scene.Register("Cinema", () => [new Node("Camera", new Camera()), new UiNode("Canvas", new Canvas()) { Children = { new UiNode("Screen", new Image(), _player) { Anchors = Anchors.Fill } } }]);
        Scene.Load("Cinema");
        _driver.Step(2);
        // The order of this list is part of what is tested: a whole film gives started and end,
        // one that cannot be played gives failed alone.
        _player.Started += () => _events.Add("started");
        _player.EndReached += () => _events.Add("end");
        _player.Failed += _ => _events.Add("failed");
    }

    public void Dispose()
    {
        // The game goes first, so that it no longer uses the files when the folder is deleted.
        _driver.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void A_film_plays_to_its_end_with_its_sounds_in_time()
    {
        Play("good");
        Assert.Equal(2, _player.Length);
        Assert.Equal("A ball!", Assert.Single(_player.Captions).Text);
        var firstTone = 0.0;
        // Zero stands for not heard yet. The first step louder than 0.1 sets the time, and later
        // ones keep it.
        HearToItsEnd(heard => firstTone = firstTone == 0 && heard > 0.1f ? _player.Time : firstTone);

        Assert.Equal(1, firstTone, 0.1);
        Assert.Equal(["started", "end"], _events);
    }

    [Fact]
    public void Music_that_is_longer_than_its_film_fades_with_its_end()
    {
        // The tone lasts half a second, so from 1.6 it would sound until 2.1, past the film's end
        // at 2.
        File.WriteAllText($"{_folder}/long.film", Text.Replace("\"at\": 1,", "\"at\": 1.6,", StringComparison.Ordinal));
        Play("long");
        var (loudest, last) = (0f, 0f);
        HearToItsEnd(heard => (loudest, last) = (MathF.Max(loudest, heard), heard));

        // The last step heard must have fallen to a quarter of the loudest or less; a tone cut off
        // at full strength would fail here.
        Assert.InRange(last, 0, loudest / 4);
    }

    [Fact]
    public void It_can_be_wound_to_and_fro_also_during_a_pause()
    {
        Play("good");
        Assert.Equal(36, BallAt());
        _player.Pause();
        // Goes backwards from a place after the move to its middle and its beginning. The time
        // must read exactly as set, since steps do not advance a paused film.
        foreach (var (seconds, place) in new[] { (1.9, 156), (1, 96), (0, 36) })
        {
            _player.Time = seconds;
            _driver.Step(3);
            Assert.Equal(place, BallAt());
            Assert.Equal(seconds, _player.Time);
        }
    }

    [Fact]
    public void A_stage_shows_any_moment_without_a_sound()
    {
        File.WriteAllText($"{_folder}/hole.svg", """<svg xmlns="http://www.w3.org/2000/svg" width="200" height="200"><rect width="100" height="200" fill="#f00"/></svg>""");
        // From 1.4 on the ball wears a picture that is red in its left half only. At 1.5 it stands
        // at 156 and the red spans 146 to 156, hence the middle of 151.
        File.WriteAllText($"{_folder}/bite.film", Text.Replace("\"picture\": \"ball.svg\"", "\"picture\": \"ball.svg\", \"looks\": [[1.4, \"hole.svg\"]]", StringComparison.Ordinal));
        var screen = (UiNode)_player.Node;
        var stage = new FilmStage { Screen = screen.Get<Image>()! }; // See above.
        screen.Add(stage);
        var opening = stage.Open($"{_folder}/bite.film");
        // Opening needs steps of the game to finish, so the test runs them instead of blocking on
        // the task.
        _driver.RunUntil(() => opening.IsCompleted, maxSeconds: 1000);
        Assert.Null(opening.Result);
        foreach (var (seconds, place) in new[] { (1.5, 151), (1, 96), (0, 36) })
        {
            stage.MoveTo(seconds);
            _driver.Step(3);
            Assert.Equal(place, BallAt(), 1.0);
            Assert.Empty(_driver.Sounds);
        }
    }

    [Fact]
    public void Everybody_blinks_but_whoever_is_tired_does_not_open_the_eyes()
    {
        const string Face = """
            {
              "bones": [{ "name": "eyes" }], "slots": [{ "name": "eyes", "bone": "eyes" }], "skins": { "default": { "eyes": { "eyes": {} } } },
              "animations": {
                "blink": { "seconds": 2, "bones": { "eyes": { "scale": [[0, 1, 1], [1, 1, 0.1, "Linear"], [2, 1, 1, "Linear"]] } } },
                "idle": { "seconds": 1 },
                "tired": { "seconds": 1, "bones": { "eyes": { "scale": [[0, 1, 0.4]] } } }
              }
            }
            """;
        var eyes = SkeletonData.Build("face", new Dictionary<string, Sprite> { ["eyes"] = Sprite.Draw(100, 100, static _ => { }) }, Face);
        // Idle from 0, tired from 4 seconds. The picture is 100 high, so the height read below is
        // the vertical scale of the eyes in percent.
        var actor = new FilmActor(eyes)
        {
            Looks = [],
            Tint = Colour.White,
            Clips = [(0, "idle", true), (4, "tired", true)],
            Moves = new([(0, Vector2.Zero, Ease.Linear)], Vector2.Lerp),
            Scales = new([], Vector2.Lerp),
            Turns = new([], float.Lerp),
            Fades = new([], float.Lerp),
            Spoken = [],
            Ground = null,
            ShadowWidth = 0,
        };
        // At 3 a blink is at its narrowest, 0.1 of the height, and at 2 the eyes are still open.
        // Once tired, they stay at 0.4 whatever the blink would do.
        Assert.Equal([100, 10, 40, 40], new[] { 2f, 3, 5, 6 }.Select(time =>
        {
            actor.MoveTo(time, mouth: 0, steps: null);
            return MathF.Round(actor.Extent.Height);
        }));
    }

    [Fact]
    public void A_narrow_window_shows_everybody()
    {
        // The screen is 1000 wide and the film asks for 2000, so it is shown at half size and 600
        // becomes 300, or 30 columns of the small window. The height of 950 keeps the shrunken
        // ball on the row that BallAt reads.
        var screen = (UiNode)_player.Node;
        (screen.Anchors, screen.Size) = (Anchors.Centre, new(1000, 1080));
        File.WriteAllText($"{_folder}/wide.film", Text.Replace("\"seconds\": 2", "\"seconds\": 2, \"room\": 2000", StringComparison.Ordinal).Replace("400", "950", StringComparison.Ordinal));
        Play("wide");
        Assert.Equal(96 - 30, BallAt());
        _player.Time = 1.9;
        _driver.Step(3);
        Assert.Equal(96 + 30, BallAt());
    }

    [Fact]
    public void Effects_make_room_while_somebody_speaks_in_it()
    {
        // One second of silence in a loop: the samples do not matter, only the gain the game gives
        // them.
        var effects = new AudioSource { Clip = AudioClip.FromSamples("rain", new float[48000], 48000), Loop = true, Group = AudioMixer.Default.Find("SFX") };
        new Node("Rain", effects).SetParent(null);
        effects.Play();
        Play("good");
        _player.Time = 0.5;
        _driver.Step(3);
        Assert.Equal(1, _driver.Sounds.Single().Gain);

        // The ball's tone sounds from 1 to 1.5, so this is in the midst of it. The gain may take
        // some steps to fall to a quarter, which is why the test waits for it.
        _player.Time = 1.1;
        _driver.RunUntil(() => _driver.Sounds.Single().Gain == 0.25f, what: "the room for the voice");
    }

    [Theory]
    [InlineData("gone")]
    [InlineData("poor")]
    [InlineData("broken")]
    public void What_is_missing_or_broken_fails_like_any_video(string film)
    {
        // No file is written for gone; poor names a sound that does not exist; broken is half a
        // text. The player has to report each once, and without having started.
        _player.Url = $"{_folder}/{film}.film";
        _player.Play();
        _driver.RunUntil(() => _events.Count > 0, maxSeconds: 1000);
        Assert.Equal(["failed"], _events);
        Assert.False(_player.IsPlaying);
    }

    private void Play(string film)
    {
        _player.Url = $"{_folder}/{film}.film";
        _player.Play();
        _driver.RunUntil(() => _events.Contains("started"), maxSeconds: 1000);
    }

    /// <param name="hear">Gets how loud it is, picture by picture.</param>
    private void HearToItsEnd(Action<float> hear) => _driver.RunUntil(
        () =>
        {
            // The step is heard before the end is looked for, so the last value passed on belongs
            // to the step in which the film stopped.
            hear(_ear.HearStep().Max());
            return !_player.IsPlaying;
        },
        what: "the end of the film");

    /// <summary>The middle of what is red in the row through the ball.</summary>
    private int BallAt()
    {
        using var picture = _driver.TakePicture();
        // Four bytes for each pixel, so row 50 begins at 50 * width * 4. The copy is needed
        // because a lambda cannot capture a span.
        var row = picture.ReadPixels().AsSpan(50 * picture.Width * 4, picture.Width * 4).ToArray();
        var red = Enumerable.Range(0, picture.Width).Where(x => row[x * 4] > 200).ToArray();
        // Halfway between the first and the last red column: 26 to 45 gives (26 + 45 + 1) / 2 =
        // 36. Without any red it is -1, which matches no expected place.
        return red.Length == 0 ? -1 : (red[0] + red[^1] + 1) / 2;
    }
}
