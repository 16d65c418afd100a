/*
 * Runs one session of a picture-choosing game, while subclasses supply the content, the prompt,
 * the way options are presented and the score screen. Open loads everything and builds the model,
 * then starts Play, which introduces the game and calls PlayRound until the model is complete.
 * Each PlayRound is one attempt: it asks, waits for a tap, and React passes the outcome to the
 * model, which alone decides whether the same round or the next one follows. After the green
 * button, the score screen either leads back into that loop or to the end of the session.
 */
using App.Activities.Frame;
using App.ScoreScreen.Scripts;
using App.Services.Content;
using App.UI.Audio;
using App.UI.Kit;
using App.Understanding;
using App.Utilities;
using Kivo.Rules;
using Zerin.Engine;

namespace App.Activities.Understanding;

/// <summary>
/// The flow of both games: something is read or watched, three pictures are offered, and one of them answers. A mistake
/// asks the same again, from the second one on with fewer pictures, so every child gets there.
/// </summary>
internal abstract class MeaningGame : Activity
{
    private const string Right = OwnEffects.SecondStar;
    private const string NextRound = OwnEffects.PageTurn;

    private const float PauseBeforeBoard = 0.5f;
    private const float PauseAfterInstructions = 0.5f;
    private const float PauseAfterAnswer = 0.9f;
    private const float PauseBetweenRounds = 1;
    private const float SecondsBeforeGreen = 3;
    private const float FadeSeconds = 1;

    // Nobody may be there any more.
    private const int MostCallsForGreen = 3;

    private readonly LoadedAssets _assets = new();
    private MeaningContent? _content;
    private MeaningModel? _model;
    /// <summary>
    /// A shuffled copy, so the content's own list keeps its order.
    /// </summary>
    private string[] _celebrations = [];

    public required MeaningStage Stage { get; init; }

    public required Image Background { get; init; }

    /// <summary>How often a child that rests is asked again.</summary>
    protected abstract int MostReminders { get; }

    /// <summary>Address of a quiet tune.</summary>
    protected abstract string Music { get; }

    protected MeaningModel Model => _model!; // There before the first round.

    // How well it went is told by the stars alone.
    protected override GameResult? Result => _model is { IsAnswered: true } ? Rate(_model.Score) with { Score = 1 } : null;

    // Who leaves in the middle is told of with the stars so far.
    protected override (float Earned, float Possible)? Rating => _model is null ? null : (Stars > 0 ? Stars : Content.Stars.For(_model.Score), Content.Stars.Most);

    /// <summary>
    /// The order matters: the model needs the content, the background and the music need the loaded
    /// assets, and Stage.Host is null until Invite has run.
    /// </summary>
    protected sealed override async Task Open(CancellationToken ct)
    {
        _content = await RequestMeaning(ct);
        _model = new MeaningModel(_content.Rounds);
        Stage.Invite(Speakers.Of(_content.Praises, Speakers.Kivo));
        _celebrations = [.. _content.Celebrations];
        DataUtilities.Shuffle(_celebrations);
        // Takes what stands before the first dot: "farm.day.png" gives "farm".
        Describe(_content.Background.Split('.')[0]);
        UiSounds.Prepare(Right);
        await Task.WhenAll(
            _assets.NeedAll<Sprite>(_content.Pictures, ct),
            _assets.LoadAll<AudioClip>(_content.Voices.Append(Music).Distinct(), ct),
            _assets.LoadAll<VideoClip>(_content.Films.Distinct(), ct));
        var scoreScreen = await MakeScoreScreen(ct);
        Background.Sprite = PictureOf(_content.Background);
        Stage.LayRounds(_model.TotalRounds);
        await Reveal(ct);
        Audio.PlayBGM(VoiceOf(Music), loop: true);
        Run(BeginSession);
        Run(stop => Play(_content, scoreScreen, stop));
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _assets.Release();
    }

    /// <summary>
    /// Needs at least one round, as Play asks for the current one straight after the introduction.
    /// </summary>
    protected abstract Task<MeaningContent> RequestMeaning(CancellationToken ct);

    /// <summary>The question, large on the board. The pictures come after it.</summary>
    protected abstract Task Prompt(MeaningRound round, CancellationToken ct);

    /// <summary>Turns the cards up, and asks once more.</summary>
    protected abstract Task PresentOptions(MeaningRound round, CancellationToken ct);

    /// <summary>From the green button to the way back.</summary>
    /// <returns>Whether the child wants to play again; the model knows what.</returns>
    protected abstract Task<bool> ShowScore(ScoreScreenController screen, CancellationToken ct);

    /// <summary>
    /// Called for right and wrong answers alike, when the model has counted them but before the
    /// card shows the outcome.
    /// </summary>
    protected virtual void OnAnswered(RoundAnswer answer) { }

    protected Sprite? PictureOf(string address) => _assets.Get<Sprite>(address);

    protected AudioClip? VoiceOf(string address) => _assets.Get<AudioClip>(address);

    protected Task PlayFilm(string address, CancellationToken ct) =>
        Stage.Board.PlayVideo(_assets.Get<VideoClip>(address), Audio.GetVideoAudioSource(), ct);

    /// <summary>
    /// An empty address ends at once without a sound, so callers can pass optional texts unchecked.
    /// </summary>
    protected static async Task Say(string address, string speaker, CancellationToken ct)
    {
        if (address.Length > 0)
        {
            await Narrator.Say(address, speaker, ct);
        }
    }

    private async Task Play(MeaningContent content, ScoreScreenController scoreScreen, CancellationToken ct)
    {
        await Introduce(content, ct);
        do
        {
            // A mistake or a wish to hear the question again leaves CurrentRound as it is. A wrong
            // tap, a replay and a right tap thus make three passes for one round.
            while (!Model.IsComplete)
            {
                await PlayRound(content, ct);
            }

            await Reminding(Stage.WaitForSubmit, stop => TaskVoice.AskForGreen(Stage.SubmitButton, stop), SecondsBeforeGreen, MostCallsForGreen, ct);
        }
        while (await ReplayFromScore(scoreScreen, ct));

        await EndSession(ct);
        Audio.FadeOutBgm(FadeSeconds);
        scoreScreen.HideLayouts();
        await ShowTickets(ct);
        await Leave();
    }

    /// <summary>
    /// When ShowScore returns true, it must already have called Restart or ReplayRound on the
    /// model. Otherwise IsComplete stays true and Play goes straight back to the green button.
    /// </summary>
    private async Task<bool> ReplayFromScore(ScoreScreenController screen, CancellationToken ct)
    {
        if (!await ShowScore(screen, ct))
        {
            return false;
        }

        screen.HideLayouts();
        // WaitForSubmit only stops the button from reacting and leaves it in view, so it is hidden
        // here.
        Stage.SubmitButton.Active = false;
        Stage.ShowRound(Model.CurrentRound);
        return true;
    }

    private async Task Introduce(MeaningContent content, CancellationToken ct)
    {
        await Loop.Seconds(PauseBeforeBoard, ct);
        UiSounds.Play(UiSounds.OpenPopup);
        Stage.Host.Play("surprised");
        await Stage.DropBoard(ct);
        Stage.Host.Play("point");
        await Say(content.Instructions, Speakers.Narrator, ct);
        await Loop.Seconds(PauseAfterInstructions, ct);
    }

    private async Task PlayRound(MeaningContent content, CancellationToken ct)
    {
        var round = Model.Round;
        Stage.SetTransformsFromKeyFrame(KeyFrame.Intro);
        await Prompt(round, ct);

        // Done while the cards are below the screen. A round with a single wrong picture has two
        // answers, so the third card gets null.
        foreach (var (i, frame) in Stage.TargetFrames.Index())
        {
            var answer = Model.Answers.ElementAtOrDefault(i);
            frame.SetRoundAnswer(answer, PictureOf(answer?.Image ?? ""));
        }

        await Stage.AnimateContainerAndTargetFrames(KeyFrame.PresentOptions, boardFirst: true, ct);
        await PresentOptions(round, ct);
        var tapped = await WaitForTap(round, ct);
        // Null, or a card without an answer, counts as no mistake: the cards go back, the model
        // stays untouched, and Play asks the same round again.
        if (tapped is { RoundAnswer: { } answered })
        {
            await React(content, tapped, answered, ct);
        }
        else
        {
            await Stage.AnimateContainerAndTargetFrames(KeyFrame.Intro, boardFirst: false, ct);
        }
    }

    private async Task<TargetFrame?> WaitForTap(MeaningRound round, CancellationToken ct)
    {
        TargetFrame? tapped = null;
        await Reminding(async stop => tapped = await Stage.NextTap(stop), Remind, round.SecondsBeforeReminder, MostReminders, ct);
        // Cuts off a question or reminder that is still being spoken when the child taps.
        Audio.StopVoice();
        return tapped;

        Task Remind(CancellationToken stop)
        {
            Stage.Host.Play("look");
            return Say(round.Reminder, Speakers.Narrator, stop);
        }
    }

    /// <summary>While a child thinks, it is reminded after some seconds; after none at all it is left in peace.</summary>
    private async Task Reminding(Func<CancellationToken, Task> wait, Func<CancellationToken, Task> remind, float seconds, int most, CancellationToken ct)
    {
        // Linked to ct, so reminders stop with the activity, but can also be cancelled alone once
        // the wait is over.
        using var rest = CancellationTokenSource.CreateLinkedTokenSource(ct);
        var stop = rest.Token;
        var watch = Node.Add(new Reminder { Seconds = seconds, Most = seconds > 0 ? most : 0, Say = () => Loop.Forget(remind(stop)) });
        try
        {
            await wait(ct);
        }
        finally
        {
            // First no new reminder can start, then one still running is cancelled. This also
            // happens when the wait is cancelled.
            watch.Destroy();
            rest.Cancel();
        }
    }

    private async Task React(MeaningContent content, TargetFrame tapped, RoundAnswer answer, CancellationToken ct)
    {
        // Counted before the first await, because Result and Rating read the model: a child who
        // leaves during the praise or the film keeps this answer.
        Model.CountAnswer(answer.Correct);
        OnAnswered(answer);
        tapped.PlayAnswerAnimation(answer.Correct);
        UiSounds.Play(answer.Correct ? Right : UiSounds.Wrong);
        Stage.Host.Play(answer.Correct ? "cheer" : "think");
        await Loop.Seconds(PauseAfterAnswer, ct);
        var voice = Variety.OneOf(answer.Correct ? content.Praises : content.Consolations) ?? "";
        await Task.WhenAll(Say(voice, Stage.Host.Who, ct), Stage.AnimateContainerAndTargetFrames(KeyFrame.Intro, boardFirst: false, ct));
        if (!answer.Correct)
        {
            // The first mistake leaves all three pictures, the second disables one wrong picture,
            // and the third disables the other, so only the right one remains.
            Model.RetryRound();
            return;
        }

        if (_celebrations.Length > 0)
        {
            // Starts over when there are fewer films than rounds: with two films, rounds 0, 1 and
            // 2 get films 0, 1 and 0. FinishRound must come later, as it moves CurrentRound on.
            await PlayFilm(_celebrations[Model.CurrentRound % _celebrations.Length], ct);
        }

        Model.FinishRound();
        // After the last round, or a single replayed one, CurrentRound stays put and there is no
        // page to turn.
        if (!Model.IsComplete)
        {
            UiSounds.Play(NextRound);
            Stage.ShowRound(Model.CurrentRound);
            await Loop.Seconds(PauseBetweenRounds, ct);
        }
    }
}
