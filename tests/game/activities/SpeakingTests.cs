using App.Activities.Frame.ScoreScreen;
using App.SpeechActivities;
using App.SpeechActivities.Scripts.ScoreScreen;
using App.SpeechProduction.Scripts.Game;
using App.UI.Kit;
using Kivo.Hearing;
using Kivo.Rules;
using Zerin.Engine;

namespace Kivo.Tests.Speaking;

/// <summary>A child speaks into the microphone of the game, and the real service listens.</summary>
public sealed class SpeakingTests
{
    private const int CowAndDuck = 4100;
    private const int Show = 4000;

    private static AudioClip QuietRoom => AudioClip.FromSamples("a quiet room", [.. Enumerable.Range(0, 8 * 8000).Select(static i => 0.001f * MathF.Sin(i))], 8000);

    [Fact]
    public void Words_are_said_and_Pip_says_them_again()
    {
        using var game = new GameHarness();
        Speak(game, "cow");
        var told = game.OpenActivity(CowAndDuck);
        game.RunUntil(() => IsHeard(game, "recording"), 40, "the child's own voice");
        game.RunUntil(() => IsHeard(game, "voice_almost"), 40, "the answer to a cow that should be a duck");
        Speak(game, "duck");

        game.RunUntil(() => game.TryFind("Hear yourself") is not null, 40, "the score screen");
        game.Run(seconds: 3);
        var recordings = Scene.FindAll<Button>().Select(static button => button.Node).Where(static node => node.Name == "Hear yourself").ToArray().Select(button =>
        {
            game.RunUntil(() => !IsHeard(game, "recording"), 10, "the end of the other voice");
            game.Click(button);
            AudioClip? recording = null;
            game.RunUntil(() => (recording = Scene.FindAll<AudioSource>().FirstOrDefault(static source => source is { IsPlaying: true, Clip.Name: "recording" })?.Clip) is not null, 5, "the child's own voice");
            return recording;
        });
        Assert.Equal(2, recordings.Distinct().Count()); // Of cow and of duck.
        Assert.Empty(game.Errors);
        game.TakeStarsAndTickets();
        Assert.Equal(["tickets", "complete"], told);
    }

    [Fact]
    public void A_question_is_answered_with_a_word_and_can_be_answered_again()
    {
        using var game = new GameHarness();
        Speak(game, "cow");
        game.OpenActivity(Show);
        game.ClickWhenReady("Speak", 40);
        game.RunUntil(() => IsHeard(game, "voice_great_job"), 20, "the praise");
        game.ClickWhenReady("Speak", 40);
        for (var attempt = 0; attempt < 3; attempt++)
        {
            game.RunUntil(() => IsHeard(game, "voice_almost"), 4, "the answer to a wrong word");
            if (attempt < 2)
            {
                game.RunUntil(() => IsHeard(game, "voice_speak_your_turn"), 20, "the invitation to try again");
                game.RunUntil(() => !IsHeard(game, "voice_speak_your_turn"));
                game.Run(0.2);
                Assert.Equal(MicrophoneState.Recording, ((SpeechProductionMicrophone)game.Find("Speak")).State); // Nobody has to tap, and nobody is talked over.
            }
        }

        Speak(game, "bird"); // It is one, too.
        game.RunUntil(() => game.TryFind("Say it again") is not null, 40, "the score screen");
        Assert.Equal([("cow", true), ("duck", false), ("duck", false), ("duck", false)], game.ToldWords);
        Assert.Equal([OwnPictures.HappyFace, OwnPictures.AgainFace], game.Find("Shelf").Branch().OfType<PictureBox>().Select(static face => face.Address));
        game.Run(seconds: 3);
        var stars = ((StarParade)game.Find("Stars")).Lit;
        game.Click(game.Find("SpeechScore").Branch().OfType<SpeechActivitiesScoreScreenCard>().Last().WordImageButton.Node);
        game.RunUntil(() => IsHeard(game, "voice_word_duck"), 5, "the word of this picture");
        game.Click(Scene.FindAll<Button>().Last(static button => button.Node.Name == "Say it again").Node);
        game.ClickWhenReady("Speak", 40);
        game.RunUntil(() => IsHeard(game, "voice_great_job"), 20, "the praise");
        game.RunUntil(() => game.TryFind("Stars") is StarParade { Lit: var lit } && lit > stars, 20, "one more star");
        game.TakeStarsAndTickets();
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(CowAndDuck)]
    [InlineData(Show)]
    public void Who_thinks_aloud_before_the_word_is_heard_to_its_end(int activity)
    {
        using var game = new GameHarness();
        Speak(game, "duck", "cow");
        game.OpenActivity(activity);
        SpeakUntil(game, game.ToldWords.Any, "the first answer");
        Assert.Equal(("cow", true), game.ToldWords.First());
    }

    [Theory]
    [InlineData(CowAndDuck)]
    [InlineData(Show)]
    public void Silence_can_not_be_heard_again_and_takes_no_voice_away(int activity)
    {
        using var game = new GameHarness();
        Speak(game, "cow");
        game.OpenActivity(activity);
        SpeakUntil(game, game.ToldWords.Any, "the first answer");
        game.Microphone.Voice = QuietRoom;
        SpeakUntil(game, () => game.TryFind("Hear yourself") is not null, "the score screen");
        var recording = HearYourself();
        Assert.Single(Scene.FindAll<Button>(), static button => button is { Node.Name: "Hear yourself", Interactable: true }); // Nothing was said to the duck.
        game.ClickWhenReady("Say it again");
        SpeakUntil(game, () => game.TryFind("SpeechScore") is null, "the word");
        SpeakUntil(game, () => game.TryFind("SpeechScore") is not null, "the score screen again");
        Assert.Same(recording, HearYourself());

        AudioClip? HearYourself()
        {
            game.ClickWhenReady("Hear yourself");
            game.RunUntil(() => IsHeard(game, "recording"), 5, "the child's own voice");
            var heard = Scene.FindAll<AudioSource>().First(static source => source is { IsPlaying: true, Clip.Name: "recording" }).Clip;
            game.RunUntil(() => !IsHeard(game, "recording"), 10, "its end");
            return heard;
        }
    }

    [Theory]
    [InlineData(CowAndDuck)]
    [InlineData(Show)]
    public void Who_was_wrong_sees_that_it_is_still_listened_to_and_may_go_on_without_the_word(int activity)
    {
        using var game = new GameHarness();
        Speak(game, "fish");
        game.OpenActivity(activity);
        game.Uncover();
        game.Network.Delay("EvaluateSpeech", seconds: 0.6);
        SpeakUntil(game, () => Microphone() is MicrophoneState.Analyzing, "the dots");
        game.RunUntil(() => Microphone() is MicrophoneState.Recording, 1, "the open microphone");
        SpeakUntil(game, () => game.TryFind("Skip") is not null, "the way on");
        Assert.Equal(MicrophoneState.Recording, Microphone());
        game.Click("Skip");
        SpeakUntil(game, () => game.ToldWords.Count() == 2, "the next word");
        Assert.Equal([("cow", false), ("duck", false)], game.ToldWords);

        MicrophoneState? Microphone() => (game.TryFind("Speak") as SpeechProductionMicrophone)?.State;
    }

    [Theory]
    [InlineData(CowAndDuck)]
    [InlineData(Show)]
    public void Who_says_nothing_is_asked_to_speak_up_twice_and_parents_once(int activity)
    {
        using var game = new GameHarness();
        game.Microphone.Voice = QuietRoom;
        game.OpenActivity(activity);
        var (child, asked, wasAsked) = (new SpeakingChild(), 0, false);
        game.RunUntil(
            () =>
            {
                child.Use(game);
                var isAsked = IsHeard(game, "voice_speak_louder");
                asked += isAsked && !wasAsked ? 1 : 0;
                wasAsked = isAsked;
                return IsHeard(game, "chorus");
            },
            90,
            "the friends who say it together");
        Assert.Equal(2, asked);

        // It may be shy, or the input a wrong one.
        game.RunUntil(() => IsHeard(game, "voice_ask_grown_up"), 10, "the call for a grown-up");
        game.ClickWhenReady("Play without");
        game.Run(1);
        PlayToTheEnd(game, mayAsk: false);
        game.TakeStarsAndTickets();
        game.OpenActivity(activity);
        PlayToTheEnd(game, mayAsk: false);

        // Now it dares to.
        game.TakeStarsAndTickets();
        Speak(game, "cow");
        game.OpenActivity(activity);
        SpeakUntil(game, () => game.ToldWords.Contains(("cow", true)), "the child that speaks");
    }

    [Fact]
    public void A_child_is_heard_over_a_cable_that_hums()
    {
        using var game = new GameHarness();
        Speak(game, "cow");
        var voice = game.Microphone.Voice!; // Just given.
        var samples = new float[8 * voice.SampleRate];
        voice.ReadSamples(samples.AsSpan(voice.SampleRate, (int)(voice.Length * voice.SampleRate)));
        for (var i = 0; i < samples.Length; i++)
        {
            samples[i] = (0.3f * samples[i]) + (0.1f * new[] { 1, 2, 3, 5, 7 }.Sum(tone => MathF.Sin(2 * MathF.PI * 50.04f * tone * i / voice.SampleRate) / tone));
        }

        game.Microphone.Voice = AudioClip.FromSamples("cow", samples, voice.SampleRate);
        game.OpenActivity(Show);
        game.ClickWhenReady("Speak", 40);
        game.RunUntil(() => IsHeard(game, "voice_great_job"), 20, "the praise");
    }

    [Theory]
    [InlineData(CowAndDuck)]
    [InlineData(Show)]
    public void Without_a_microphone_parents_are_told_and_nothing_is_wrong(int activity)
    {
        using var game = new GameHarness();
        game.OpenActivity(activity);
        game.ClickWhenReady("Play without", 30);
        PlayToTheEnd(game);
        game.TakeStarsAndTickets();
    }

    [Fact]
    public void Whom_nobody_hears_finds_out_by_the_word_whether_it_was_right()
    {
        using var game = new GameHarness();
        game.OpenActivity(Show);
        game.ClickWhenReady("Play without", 30);
        game.ClickWhenReady("Speak", 40);
        game.RunUntil(() => IsHeard(game, "voice_great_job"), 20, "the praise");
        game.RunUntil(() => IsHeard(game, "voice_word_cow"), 5, "the word");
    }

    [Theory]
    [InlineData(CowAndDuck)]
    [InlineData(Show)]
    public void Where_nobody_can_listen_parents_are_told_and_no_child_that_it_was_wrong(int activity)
    {
        using var home = new TestHome(static options => options with { Hearing = static () => throw new DllNotFoundException("There is no such library.") });
        using var game = new GameHarness(home);
        Speak(game, "fish");
        game.OpenActivity(activity);
        game.ClickWhenReady("Play without", 30);
        PlayToTheEnd(game);
    }

    [Fact]
    public void A_word_that_is_nearly_right_counts_as_known()
    {
        using var home = new TestHome(static options => options with { Hearing = static () => new KindHearing() });
        using var game = new GameHarness(home);
        Speak(game, "cow");
        game.OpenActivity(CowAndDuck);
        SpeakUntil(game, game.ToldWords.Any, "the first answer");
        Assert.Equal(("cow", true), game.ToldWords.First());
    }

    [Theory]
    [InlineData(CowAndDuck, true)]
    [InlineData(Show, true)]
    [InlineData(CowAndDuck, false)]
    [InlineData(Show, false)]
    public void A_microphone_that_was_pulled_out_or_muted_is_told_once_and_wins_no_more_than_none(int activity, bool isMuted)
    {
        using var game = new GameHarness();
        Speak(game, "fish");
        game.OpenActivity(activity);
        game.Uncover();
        game.Microphone.Voice = isMuted ? AudioClip.FromSamples("silence", new float[8 * 8000], 8000) : null;
        var child = new SpeakingChild();
        game.RunUntil(
            () =>
            {
                if (game.TryFind("Play without") is null)
                {
                    child.Use(game);
                }

                return IsHeard(game, "voice_microphone_off");
            },
            60,
            "the voice that tells of it");
        game.RunUntil(() => !IsHeard(game, "voice_microphone_off"));
        game.RunUntil(() => IsHeard(game, "voice_microphone_off"), 12, "the reminder");
        game.ClickWhenReady("Play without");
        game.Run(1);
        PlayToTheEnd(game, mayAsk: false);
        Assert.Equal(1, ((StarParade)game.Find("Stars")).Lit);
        game.TakeStarsAndTickets();
        Assert.Empty(game.Errors);
        if (isMuted)
        {
            game.OpenActivity(activity);
            PlayToTheEnd(game, mayAsk: false);
        }
    }

    [Theory]
    [InlineData(CowAndDuck)]
    [InlineData(Show)]
    public void A_microphone_that_hears_nothing_between_two_words_goes_on_listening(int activity)
    {
        using var game = new GameHarness();
        Speak(game, "cow");
        game.OpenActivity(activity);
        SpeakUntil(game, () => IsHeard(game, activity == Show ? "voice_great_job" : "recording"), "the answer to the first word");
        game.Microphone.Voice = AudioClip.FromSamples("silence", new float[8 * 8000], 8000);
        SpeakUntil(game, () => IsHeard(game, "voice_speak_louder"), "the wish to hear it again");
        game.RunUntil(() => !IsHeard(game, "voice_speak_louder"));
        Speak(game, "duck");
        PlayToTheEnd(game, mayAsk: false);
    }

    [Fact]
    public void Who_waits_before_the_microphone_is_shown_it_at_once_and_three_times_more()
    {
        using var game = new GameHarness();
        Speak(game, "cow");
        game.OpenActivity(Show);
        var (shown, wasHeard) = (0, false);
        for (var second = 0; second < 120 * 5; second++)
        {
            game.Run(0.2);
            var isHeard = IsHeard(game, "voice_speak_tap");
            shown += isHeard && !wasHeard ? 1 : 0;
            wasHeard = isHeard;
        }

        Assert.Equal(4, shown);
        Assert.NotNull(game.TryFind("Hand"));
        game.Click("Speak");
        game.Run(0.2);
        Assert.Null(game.TryFind("Hand"));
    }

    [Fact]
    public void Who_leaves_while_it_speaks_is_not_listened_to_any_more()
    {
        using var game = new GameHarness();
        Speak(game, "cow");
        game.OpenActivity(CowAndDuck);
        game.RunUntil(static () => Microphone.Position > 0, 40, "the open microphone");
        game.Click("Back");
        game.RunUntilScene("LearningPath_Japan");
        var heard = Microphone.Position;
        game.Run(seconds: 1);
        Assert.Equal(heard, Microphone.Position);
    }

    private static void PlayToTheEnd(GameHarness game, bool mayAsk = true)
    {
        var child = new SpeakingChild();
        game.RunUntil(
            () =>
            {
                Assert.False(IsHeard(game, "voice_almost") || IsHeard(game, "voice_speak_louder"));
                Assert.True(mayAsk || game.TryFind("Play without") is null);
                Assert.False(game.TryFind("Speak") is not null && (IsHeard(game, "voice_great_job") || IsHeard(game, "voice_well_done"))); // Nobody listens while it is praised.
                child.Use(game);
                return game.TryFind("Done") is not null;
            },
            90,
            "the score screen");
    }

    private static void SpeakUntil(GameHarness game, Func<bool> isEnough, string what)
    {
        var child = new SpeakingChild();
        game.RunUntil(
            () =>
            {
                child.Use(game);
                return isEnough();
            },
            60,
            what);
    }

    /// <summary>One word after another, with time to think between them.</summary>
    private static void Speak(GameHarness game, params string[] words)
    {
        var (samples, rate) = (new List<float>(), 0);
        foreach (var word in words)
        {
            game.RunUntil(() => Assets.Exists($"voice_word_{word}"), 20, "the words");
            var voice = Assets.Load<AudioClip>($"voice_word_{word}");
            game.RunUntil(() => voice.Result is not null, 20, "the voice");
            rate = voice.Result!.SampleRate;
            var said = new float[(int)(voice.Result.Length * rate)];
            voice.Result.ReadSamples(said);
            samples.AddRange(samples.Count > 0 ? [.. new float[(int)(1.3 * rate)], .. said] : said);
            voice.Release();
        }

        game.Microphone.Voice = AudioClip.FromSamples(words[^1], [.. samples], rate);
    }

    private static bool IsHeard(GameHarness game, string line) => game.Sounds.Any(sound => sound.Clip == line);

    private sealed class KindHearing : IHearing
    {
        public Verdict Judge(ReadOnlySpan<float> samples, IEnumerable<string> answers) => new(Grade.Nearly, Mark: -3, answers.First());
    }
}
