using App.Activities;
using App.Audio;
using App.ScoreScreen.Scripts;
using App.UI.Kit;
using App.WordGames;
using App.WordTapper.Scripts.Core;
using Kivo.Analytics;
using Zerin.AssetManagement;
using Zerin.Engine;

namespace App.WordTapper.Scripts.Game;

/// <summary>The flow of the game: a word is heard, and the mole that shows it is to be caught.</summary>
internal sealed class WordTapperGame : Activity
{
    private const string NextRoundSound = "sound_next_round";
    private const float RoundPauseSeconds = 2;

    // Long enough to see the right picture and to hear its name; a child that missed wants to try again.
    private const float LongestLook = 2;

    private static readonly string[] Drawings = ["bg", "fg", "hole", "hole_rim", "sign_mask"];

    private readonly LoadedAssets _assets = new();

#pragma warning disable CS8618 // All of them are there before the loading screen goes.
    private WordTapperDataModel _model;
    private WordTapperStage _stage;
    private Reactions _glad;
    private Reactions _consoling;
    private Reactions _cheering;
#pragma warning restore CS8618

    /// <summary>Address of the picture that is to be caught.</summary>
    public string Word => _model.CurrentCorrectWord.Image;

    /// <summary>A mole can be caught now.</summary>
    public bool IsOpen => _stage is { Moles.IsOpen: true };

    protected override async Task Open(CancellationToken ct)
    {
        var content = await RequestContent<LpWordTapper.GetWordTapperContentResponse>(ct);
        _model = new(content);
        var (environment, host) = (content.Environment, content.Environment.Host);
        (_glad, _consoling, _cheering) = (new(host.Reactions.Correct), new(host.Reactions.Incorrect), new(host.Reactions.TryAgain));
        var skin = $"word_tapper_{environment.EnvironmentType}";
        await Task.WhenAll(
            Figures.Load(WordTapperMoleView.Figure).WaitAsync(ct),
            _assets.LoadAll<Sprite>([.. Drawings.Select(name => $"{skin}_{name}"), .. _model.AllWords.Select(static word => word.Image).Distinct()], ct),
            _assets.LoadAll<AudioClip>(
                [
                    .. _model.AllCorrectWords.Select(static word => word.Audio).Distinct(), content.Game.InstructionsAudio, host.Welcome,
                    .. host.Reactions.Correct, .. host.Reactions.Incorrect, .. host.Reactions.TryAgain,
                ],
                ct));
        foreach (var sound in (string[])[WordTapperMoleView.UpSound, WordTapperMoleView.CaughtSound, WordTapperMoleView.LaughSound, NextRoundSound])
        {
            UiSounds.Prepare(sound);
        }

        _stage = WordTapperStage.Build(skin, content, _assets);
        _stage.SetParent(null);
        _stage.Host.Tapped += AskAgain;
        Node.Add(new RestWatch
        {
            Seconds = host.SecondsBeforeRepeat,
            Rested = AskAgain,
            IsBusy = () => !_stage.Moles.IsOpen || Narrator.IsSpeaking,
        });
        var score = await MakeScoreScreen(ct);
        await Reveal(ct);
        Run(stop => Play(content, score, stop));
    }

    protected override void OnCancelled(KivoActivityCancelReason reason)
    {
        base.OnCancelled(reason);
        LogRating();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _assets.Release();
    }

    private async Task Play(LpWordTapper.GetWordTapperContentResponse content, ScoreScreenController score, CancellationToken ct)
    {
        RoundIndicator.Show(_stage.Rounds, 0);
        await _stage.Host.Say(content.Environment.Host.Welcome, "wave", ct);
        await Say(content.Game.InstructionsAudio, ct);

        // Without a session on the server a child can play all the same. The end makes up for it.
        Loop.Forget(BeginSession(ct));
        while (!_model.FinishedGame)
        {
            await PlayPhase(ct);
            await GoOn(ct);
        }

        while (await ShowScore(score, ct) is { } word)
        {
            score.HideLayouts();
            _model.ReturnTo(word);
            await PlayPhase(ct);
        }

        LogRating();
        Win(Content.Stars.For(_model.Score), _model.Score);
        await EndSession(ct);
        score.HideLayouts();
        await ShowTickets(ct);
        await Leave();
    }

    /// <summary>Until the word is caught. The hard game goes on after the first try.</summary>
    private async Task PlayPhase(CancellationToken ct)
    {
        var wasRight = false;
        while (!wasRight && !(_model.IsBossMode && _model.CurrentWordAttempts > 0))
        {
            TellOfQuestion();
            _stage.Moles.Deal(Word, [.. _model.CurrentPhase.IncorrectWords.Select(static word => word.Image)]);
            GiveTask(SayWord);

            // Who missed twice sees only the right one.
            var mole = await _stage.Moles.Catch(_model.CurrentWordAttempts > 1 ? Word : null, _model.SecondsSignIsVisible, ct);
            wasRight = _model.PlayerChoseAnswer(mole.Word);
            TellOfAnswer(wasRight, mole.Word);
            await (wasRight ? Praise(mole, ct) : Console(mole, ct));
        }
    }

    private async Task Praise(WordTapperMoleView mole, CancellationToken ct)
    {
        UiSounds.Play(WordTapperMoleView.CaughtSound);
        mole.BeCaught();
        mole.Parent!.Children.Add(Sparks.Stars(new(0, 250))); // It hangs in its window.
        _stage.Moles.Clear(except: mole);
        await Loop.Seconds(0.45, ct);
        await SayWord(ct);
        await _stage.Host.Say(_glad.Next(), "cheer", ct);
        mole.Duck();
        await Loop.Seconds(0.4, ct);
    }

    private async Task Console(WordTapperMoleView mole, CancellationToken ct)
    {
        UiSounds.Play(WordTapperMoleView.LaughSound);
        mole.Laugh();
        _stage.Moles.Clear(except: mole);
        await Loop.Seconds(0.75, ct);
        await _stage.Host.Say(_consoling.Next(), "surprised", ct);
        mole.Duck();
        if (_model.IsBossMode)
        {
            return;
        }

        var look = MathF.Min(_model.SecondsSignIsVisible, LongestLook);
        _stage.Moles.Show(Word, look);
        await Loop.Seconds(1, ct);
        await Task.WhenAll(SayWord(ct), Loop.Seconds(look, ct));
        await _stage.Host.Say(_cheering.Next(), "point", ct);
    }

    private async Task GoOn(CancellationToken ct)
    {
        var round = _model.Round;
        _model.StartNextRoundOrPhase();
        if (_model.FinishedGame)
        {
            return;
        }

        if (_model.Round != round)
        {
            _stage.Moles.Dance();
            UiSounds.Play(NextRoundSound);
            await Loop.Seconds(RoundPauseSeconds, ct);
            RoundIndicator.Show(_stage.Rounds, _model.Round);
            await Loop.Seconds(RoundPauseSeconds / 2, ct);
            _stage.Moles.Hide();
        }

        _model.ChangeHoleLayout();
        await _stage.Moles.MoveTo(_model.SelectedHoleLayoutData, ct);
    }

    /// <returns>The number of a word that the child wants to play once more; null when it goes on.</returns>
    private async Task<int?> ShowScore(ScoreScreenController screen, CancellationToken ct)
    {
        var choice = new TaskCompletionSource<int?>();
        await screen.ShowFullLayout(
            [.. _model.AllCorrectWords.Select(word => _assets.Get<Sprite>(word.Image))], [.. _model.PlayerAnswers],
            word => choice.TrySetResult(word), () => choice.TrySetResult(null), Content.Stars.For(_model.Score)).WaitAsync(ct);
        return await choice.Task.WaitAsync(ct);
    }

    private void AskAgain()
    {
        if (_stage.Moles.IsOpen)
        {
            Loop.Forget(SayWord(Token));
        }
    }

    private Task SayWord(CancellationToken ct) => Say(_model.CurrentCorrectWord.Audio, ct);

    private Task Say(string line, CancellationToken ct) => _assets.Get<AudioClip>(line) is { } clip ? Narrator.Say(clip, ct) : Task.CompletedTask;

    private void TellOfQuestion()
    {
        if (_model.CurrentWordAttempts > 0)
        {
            Events.QuestionRepeatProcess(Events.QuestionPresentedId + 1);
            return;
        }

        Events.PresentQuestionProcess(
            $"{Content.ActivityId}-{_model.Round}-{_model.Phase}", Content.ActivityType, Word, _model.Round, _model.Phase, 0,
            [.. _model.CurrentPhase.IncorrectWords.Select(static word => word.Image)]);
    }

    private void TellOfAnswer(bool wasRight, string chosen)
    {
        Session.SendRecordWordRequest(wasRight, Word);
        Events.LogQuestionAnswer(1, wasRight ? 1 : 0, chosen, wasRight);
    }

    private void LogRating()
    {
        if (_model is not null)
        {
            Events.LogActivitySessionRating(MathF.Round(_model.Score * _model.TotalPhases), _model.TotalPhases);
        }
    }
}
