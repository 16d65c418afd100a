using App.Audio;
using App.UI.Audio;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.State;

namespace Kivo.Tests.Ui;

public sealed class NarratorTests : IDisposable
{
    private const string Long = "voice_long";
    private const string Short = "voice_short";

    private readonly SampleStage _game = new();

    public NarratorTests()
    {
        Assets.Register(Long, Hum(Long, seconds: 3));
        Assets.Register(Short, Hum(Short, seconds: 1));
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_flow_goes_on_when_its_line_has_been_said()
    {
        var line = Narrator.Say(Long, Speakers.Kivo, CancellationToken.None);
        _game.Run(0.5);
        Assert.True(IsHeard(Long));
        Assert.False(line.IsCompleted);
        _game.Run(3);
        Assert.True(line.IsCompletedSuccessfully && line.Result);
        Assert.False(Narrator.IsSpeaking);
    }

    [Fact]
    public void A_newer_line_takes_the_place_of_the_older_and_both_flows_go_on()
    {
        var older = Narrator.Say(Long, CancellationToken.None);
        _game.Run(0.5);
        var newer = Narrator.Say(Short, CancellationToken.None);
        _game.Run(0.1);
        Assert.True(IsHeard(Short) && !IsHeard(Long));
        Assert.True(older.IsCompletedSuccessfully && !older.Result);
        _game.Run(2);
        Assert.True(newer.IsCompletedSuccessfully && newer.Result);
    }

    [Fact]
    public void A_missing_recording_keeps_no_flow_waiting()
    {
        var line = Narrator.Say("voice_nobody_recorded", CancellationToken.None);
        _game.Run(0.5);
        Assert.True(line.IsCompletedSuccessfully && !line.Result);
        Assert.Contains(_game.Errors, static error => error.Text.Contains("voice_nobody_recorded", StringComparison.Ordinal));
    }

    [Fact]
    public void A_flow_that_ends_takes_its_line_along()
    {
        using var scene = new CancellationTokenSource();
        var line = Narrator.Say(Long, scene.Token);
        _game.Run(0.5);
        scene.Cancel();
        _game.Run(0.1);
        Assert.True(line.IsCanceled);
        Assert.False(IsHeard(Long));
    }

    [Fact]
    public void Who_is_silenced_does_not_say_what_was_still_on_its_way()
    {
        var line = Narrator.Say(Long, CancellationToken.None);
        GlobalContext.Need<IAudioPlayer>().StopVoice();
        _game.Run(0.5);
        Assert.True(line.IsCompletedSuccessfully && !line.Result);
        Assert.False(IsHeard(Long));
    }

    [Fact]
    public void A_click_that_also_ends_the_scene_ends_a_question_that_is_still_on_its_way()
    {
        using var scene = new CancellationTokenSource();
        var button = new RoundButton("Go on");
        new UiNode("Page", new Canvas()) { Children = { button } }.SetParent(null);
        button.Clicked += scene.Cancel;
        Loop.Forget(Ask());
        _game.Run(0.5);
        Assert.Empty(_game.Errors);
        Assert.False(IsHeard(Long));

        async Task Ask()
        {
            await Loop.NextFrame(CancellationToken.None);
            Loop.Forget(Narrator.AskFor(button, Long, Speakers.Kivo, scene.Token));
            button.Button.Click();
        }
    }

    [Fact]
    public void Only_the_mouth_of_whoever_speaks_moves()
    {
        Loop.Forget(Narrator.Say(Long, Speakers.Kivo, CancellationToken.None));
        var (loudest, other) = (0f, 0f);
        for (var i = 0; i < 60; i++)
        {
            _game.Step();
            loudest = Math.Max(loudest, Narrator.LoudnessOf(Speakers.Kivo));
            other += Narrator.LoudnessOf(Speakers.Pip);
        }

        Assert.InRange(loudest, 0.05f, 1);
        Assert.Equal(0, other);
    }

    private static AudioClip Hum(string name, int seconds) =>
        AudioClip.FromSamples(name, [.. Enumerable.Range(0, seconds * 8000).Select(static i => 0.4f * MathF.Sin(i * 0.2f))], 8000);

    private bool IsHeard(string clip) => _game.Sounds.Any(sound => sound.Clip == clip);
}
