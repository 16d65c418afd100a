/*
 * Tests the GameDriver itself, the tool with which other tests play the game as a person would:
 * clicking by name or by text, reading labels, waiting and taking pictures. Each test builds a
 * small scene, acts through the driver and checks that the game saw what a player could have done.
 * Time is the game's own and moves with the steps, so waits of seconds can be checked closely.
 */
namespace Zerin.Engine.Tests;

public sealed class GameDriverTests
{
    [Fact]
    public void Taps_go_the_way_of_a_person_so_a_covered_button_is_not_pressed()
    {
        using var game = new GameDriver();
        var clicks = 0;
        var button = new Button();
        button.Clicked += () => clicks++;
        // Wholly transparent but active, and as the later child it lies over the button, so it
        // still catches the tap.
        var cover = new UiNode("Cover", new Image { Alpha = 0 }) { Anchors = Anchors.Fill };
        new UiNode("Hud", new Canvas())
        {
            Children = { new UiNode("Play", new Image(), button) { At = new(300, 200) }, cover },
        }.SetParent(null);
        game.Step();

        game.Click("Play");
        Assert.Equal(0, clicks);
        cover.Active = false;
        game.Click("Play");
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void A_click_can_wait_until_a_finger_reaches_the_button()
    {
        using var game = new GameDriver();
        var pressedAt = 0.0;
        var button = new Button { Interactable = false };
        button.Clicked += () => pressedAt = game.Game.Now;
        var cover = new UiNode("Cover", new Image()) { Anchors = Anchors.Fill };
        new UiNode("Hud", new Canvas())
        {
            Children = { new UiNode("Play", new Image(), button) { Size = new(300, 200), Children = { new UiNode("Text", new Label { Text = "Go on" }) } }, cover },
        }.SetParent(null);
        // Runs beside the test while ClickWhenReady steps the game. The button is uncovered after
        // one second and can be pressed after two, so a click at 1 would mean that only the cover
        // was looked at.
        Loop.Forget(Open());

        // Finds the button by the text of a label inside it, not by its node's name.
        game.ClickWhenReady("Go on");
        Assert.Equal(2, pressedAt, 0.1);

        async Task Open()
        {
            await Loop.Delay(1000, CancellationToken.None);
            cover.Active = false;
            await Loop.Delay(1000, CancellationToken.None);
            button.Interactable = true;
        }
    }

    [Fact]
    public void A_scene_is_read_touched_and_looked_at()
    {
        using var game = new GameDriver(width: 96, height: 54);
        var taps = 0;
        var ball = new Touchable();
        ball.Tapped += _ => taps++;
        Scene.Register("Meadow", () =>
        [
            new Node("Camera", new Camera()),
            new Node("Ball", new CircleCollider { Radius = 1 }, ball) { LocalPosition = new(3, 2, 0) },
            new UiNode("Hud", new Canvas(), new CanvasGroup { Alpha = 0 }) { Children = { new UiNode("Title", new Label { Text = "Hello" }) } },
        ]);
        Scene.Load("Meadow");
        game.Step(2);
        // The label exists already, but its group has an alpha of 0, and what cannot be seen does
        // not count as read.
        Assert.False(game.Reads("Hello"));
        game.Find<CanvasGroup>().FadeTo(1, 0.4f);
        game.RunUntil(() => game.Reads("Hello"), maxSeconds: 0.5);
        game.Click("Ball");
        Assert.Equal(1, taps);
        using var picture = Texture.Decode(game.Picture());
        Assert.Equal(96, picture!.Width);
        // The message is worked out even when the check holds, so Quit is called twice here and
        // has to bear that.
        Assert.True(game.Quit().IsClean, game.Quit().ToString());
    }

    [Fact]
    public void Waiting_for_what_never_comes_fails_and_says_what_there_was()
    {
        using var game = new GameDriver();
        // Serves two checks: the text must turn up in the failure of the wait, and the logged
        // error keeps the end from being clean.
        Log.Error("The kite is missing.");
        var failure = Assert.Throws<TimeoutException>(() => game.RunUntil(() => false, maxSeconds: 2, "the kite"));
        Assert.Equal(2, game.Game.Now, 0.02);
        // The clock's real seconds advance with the steps as well, so they agree with the game's
        // time to a thousandth.
        Assert.Equal(game.Game.Now, game.Clock.RealSeconds, 0.001);
        Assert.Contains("the kite has not come", failure.Message);
        Assert.Contains("The kite is missing.", failure.Message);
        Assert.False(game.Quit().IsClean);
    }

    [Fact]
    public void The_microphone_hears_a_clip_in_game_time()
    {
        using var game = new GameDriver();
        // Without a voice there is no microphone to record from, and Start answers null.
        Assert.Null(Microphone.Start(null, 1));
        game.Microphone.Voice = AudioClip.FromSamples("voice", [.. Enumerable.Repeat(0.5f, 4000)], 8000);
        var recording = Microphone.Start(null, 2, 16000)!;
        game.Run(1);
        var samples = new float[32000];
        recording.ReadSamples(samples);
        // The voice is 4000 samples at 8000 a second, half a second, which makes 8000 samples in a
        // recording at 16000. Sample 7900 is still voice, 8100 is silence.
        Assert.Equal(0.5f, samples[7900], 0.01f);
        Assert.Equal(0, samples[8100]);
    }
}
