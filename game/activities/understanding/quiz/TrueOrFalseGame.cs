using App.Activities;
using App.Activities.Frame;
using App.Activities.Understanding.Quiz;
using App.Pressable.Scripts.Core;
using App.ScoreScreen.Scripts;
using App.Services.Content;
using App.TrueOrFalse.Scripts.Core;
using App.UI.Audio;
using App.UI.Buttons;
using App.UI.Kit;
using Kivo.Rules;
using Zerin.Engine;

namespace App.TrueOrFalse.Scripts;

/// <summary>
/// The quiz show: the quizmaster asks about a card, and the child says yes or no. Usually a card is asked until it is right;
/// with the clock, each is asked once.
/// </summary>
internal sealed class TrueOrFalseGame : Activity
{
    private const string TutorialVideo = LpQuizShow.GetQuizShowContentResponse.Tutorial;
    private const string TutorialSeen = "quiz_show_tutorial_video_completed";
    private const string Right = OwnEffects.SecondStar;
    private const string Clock = OwnEffects.Clock;
    private const string Music = OwnMedia.QuizMusic;
    private const float AnswerSeconds = 5;
    private const float FadeSeconds = 1;

    // Of its own, as it stops with the answer.
    private const int ClockSource = 1;

    private readonly LoadedAssets _assets = new();
    private LpQuizShow.GameHost _host = new();
    private TrueOrFalseModel? _model;

    public required QuizStage Stage { get; init; }

    public required Image Background { get; init; }

    protected override string ReportedType => base.ReportedType.ToLowerInvariant();

    protected override GameResult? Result => _model is { GameCompleted: true } ? Rate(_model.Score) : null;

    protected override (float Earned, float Possible)? Rating => _model is null ? null : (_model.CorrectAnswers, _model.Cards.Count);

    private TrueOrFalseModel Model => _model!; // There before the first question.

    protected override async Task Open(CancellationToken ct)
    {
        var content = await RequestContent<LpQuizShow.GetQuizShowContentResponse>(ct);
        _model = new TrueOrFalseModel(content);
        _host = content.Environment.Host;
        UiSounds.Prepare(Right);
        var reactions = _host.ReactionVideos;
        string[] films = [.. _model.Cards.Select(static card => card.Video), .. _host.WelcomeVideos, .. reactions.Correct, .. reactions.TryAgain, .. reactions.NiceTry];
        await Task.WhenAll(
            _assets.LoadAll<AudioClip>([Music, Clock], ct),
            _assets.NeedAll<Sprite>(_model.Cards.Select(static card => card.Image).Append(content.BackgroundAddress), ct),
            _assets.LoadAll<VideoClip>(films.Distinct(), ct));
        var scoreScreen = await MakeScoreScreen(ct);
        Background.Sprite = _assets.Get<Sprite>(content.BackgroundAddress);
        Stage.LayDeck(_model.Cards.Select(card => _assets.Get<Sprite>(card.Image)));
        await Reveal(ct);
        Audio.PlayBGM(_assets.Get<AudioClip>(Music), loop: true);
        Run(BeginSession);
        Run(stop => Play(scoreScreen, stop));
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _assets.Release();
    }

    private async Task Play(ScoreScreenController scoreScreen, CancellationToken ct)
    {
        await ExplainOnce(ct);
        await Say(Variety.OneOf(_host.WelcomeVideos), ct);
        do
        {
            do
            {
                PresentQuestion();
                await PlayCard(ct);
                await Stage.RemoveCardFromDeck(ct);
            }
            while (Model.GoToNextCard());
        }
        while (await ReplayFromScore(scoreScreen, ct));

        await EndSession(ct);
        Audio.FadeOutBgm(FadeSeconds);
        scoreScreen.HideLayouts();
        await ShowTickets(ct);
        await Leave();
    }

    private async Task PlayCard(CancellationToken ct)
    {
        while (true)
        {
            await Say(Model.Card.Video, ct);
            var answer = await WaitForAnswer(ct);
            var isRight = Model.CheckAnswer(answer);
            if (answer is { } given)
            {
                TellAnswer(given, isRight);
            }

            UiSounds.Play(isRight ? Right : UiSounds.Wrong);
            Stage.Answer(isRight);
            Stage.Buttons.Hide();
            var reactions = _host.ReactionVideos;
            if (isRight || Model.IsBoss)
            {
                await Say(isRight ? Variety.OneOf(reactions.Correct) : OfCard(answer is null ? reactions.TryAgain : reactions.NiceTry), ct);
                return;
            }

            await Say(OfCard(reactions.TryAgain), ct);
            Events.QuestionRepeatProcess(Events.QuestionPresentedId + 1);
        }
    }

    /// <returns>Null when the clock has run out. Without it, a child that says nothing is asked again.</returns>
    private async Task<bool?> WaitForAnswer(CancellationToken ct)
    {
        using var stop = CancellationTokenSource.CreateLinkedTokenSource(ct);
        var answer = Stage.Buttons.Ask(Model.Help);
        var patience = Model.IsBoss ? CountDown(stop.Token) : AskAgain(stop.Token);
        await Loop.First([answer, patience], ct);
        stop.Cancel();

        // He may be in the middle of a film, which has to be over before the next one.
        await Loop.Until(() => patience.IsCompleted, ct);
        return answer.IsCompletedSuccessfully ? await answer : null;
    }

    private async Task CountDown(CancellationToken ct)
    {
        Stage.Timer.Start(AnswerSeconds);
        Stage.Host.Wait("count");
        Audio.PlaySFX(_assets.Get<AudioClip>(Clock), sourceNumber: ClockSource);
        try
        {
            await Loop.Seconds(AnswerSeconds, ct);
        }
        finally
        {
            Stage.Timer.Stop();
            Stage.Host.Wait("idle");
            Audio.StopAllSFX(ClockSource);
        }
    }

    private async Task AskAgain(CancellationToken ct)
    {
        var wish = new TaskCompletionSource();
        void Wish() => wish.TrySetResult();
        var reminder = Node.Add(new Reminder { Seconds = AnswerSeconds, Say = Wish, IsBusy = () => wish.Task.IsCompleted });
        Stage.AgainButton.Clicked += Wish;
        try
        {
            while (true)
            {
                Stage.AgainButton.Active = true;
                await wish.Task.WaitAsync(ct);
                Stage.AgainButton.Active = false;
                await Say(Model.Card.Video, ct);
                wish = new();
            }
        }
        finally
        {
            Stage.AgainButton.Active = false;
            Stage.AgainButton.Clicked -= Wish;
            reminder.Destroy();
        }
    }

    /// <returns>Whether the child wants to play a card again.</returns>
    private async Task<bool> ReplayFromScore(ScoreScreenController screen, CancellationToken ct)
    {
        var choice = new TaskCompletionSource<int?>();
        await screen.ShowFullLayout(
            [.. Model.Cards.Select(card => _assets.Get<Sprite>(card.Image))], Model.RoundAnsweredCorrectly,
            picture => choice.TrySetResult(picture), () => choice.TrySetResult(null), Stars).WaitAsync(ct);
        if (await choice.Task.WaitAsync(ct) is not { } card)
        {
            return false;
        }

        screen.HideLayouts();
        Model.ReplayCard(card);
        Stage.LaySingleCard(_assets.Get<Sprite>(Model.Card.Image), card);
        return true;
    }

    /// <summary>How to answer, for a child that has never been here.</summary>
    private async Task ExplainOnce(CancellationToken ct)
    {
        var key = Family.ActiveProfileUuid + TutorialSeen;
        if (Preferences.HasKey(key) || !Assets.Exists(TutorialVideo))
        {
            return;
        }

        using var skipped = CancellationTokenSource.CreateLinkedTokenSource(ct);
        var skip = await PressableFactory.InstantiateButton(PressableTemplates.Skip).WaitAsync(ct);
        skip.OnPressed += skipped.Cancel;
        skip.Show();
        try
        {
            await Stage.Host.Play(await _assets.Load<VideoClip>(TutorialVideo, ct), Audio.GetVideoAudioSource(), skipped.Token);
        }
        catch (OperationCanceledException) when (!ct.IsCancellationRequested)
        {
            // The child knows it already.
        }
        finally
        {
            skip.OnPressed -= skipped.Cancel;
            skip.Hide();
        }

        Preferences.SetString(key, "true");
    }

    private Task Say(string? film, CancellationToken ct) => Stage.Host.Play(film is null ? null : _assets.Get<VideoClip>(film), Audio.GetVideoAudioSource(), ct);

    /// <summary>There may be one for each card, which tells how it really is. Only who has tried is praised for it as well.</summary>
    private string? OfCard(IReadOnlyList<string> films) => films.Count == 0 ? null : films[Model.CardIndex % films.Count];

    private void PresentQuestion() => Events.PresentQuestionProcess(
        $"{Content.ActivityId}-{Model.CardIndex}-0", ReportedType, Model.Card.Image, Model.CardIndex, phase: 0,
        questionPresentedId: 0, [$"{!Model.Card.IsCorrect}"]);

    private void TellAnswer(bool answer, bool isRight)
    {
        Session.SendRecordWordRequest(isRight, Model.Card.Image);
        Events.LogQuestionAnswer(ratingPossible: 1, ratingEarned: isRight ? 1 : 0, $"{answer}", isRight);
    }
}
