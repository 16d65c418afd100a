using App.Activities.Frame;
using App.Activities.WordGames;
using App.Activities.WordGames.Tapper;
using App.ScoreScreen.Scripts;
using App.UI.Audio;
using App.UI.Kit;
using App.WordTapper.Scripts.Core;
using Zerin.Engine;

namespace App.WordTapper.Scripts.Game;

/// <summary>The flow of the game: a word is heard, and the mole that shows it is to be caught.</summary>
internal sealed class WordTapperGame : WordGame
{
    private const float RoundPauseSeconds = 2;

    // Long enough to see the right picture and to hear its name; a child that missed wants to try again.
    private const float LongestLook = 2;

#pragma warning disable CS8618 // All of them are there before the loading screen goes.
    private WordTapperDataModel _model;
    private WordTapperStage _stage;
    private LpWordTapper.GameHost _host;
#pragma warning restore CS8618

    /// <summary>Address of the picture that is to be caught.</summary>
    public string Word => _model.CurrentCorrectWord.Image;

    public override bool IsOpen => _stage is { Moles.IsOpen: true };

    protected override string WantedVoice => _model.CurrentCorrectWord.Audio;

    protected override string ReportedType => base.ReportedType.ToLowerInvariant();

    protected override GameResult? Result => _model is { FinishedGame: true } ? Rate(_model.Score) : null;

    protected override (float Earned, float Possible)? Rating =>
        _model is null ? null : (_model.PlayerAnswers.Count(static wasRight => wasRight), _model.TotalPhases);

    protected override async Task Open(CancellationToken ct)
    {
        var content = await RequestContent<LpWordTapper.GetWordTapperContentResponse>(ct);
        _model = new(content);
        var (host, skin) = (content.Environment.Host, content.Skin);
        _host = host;
        await Figures.Load(WordTapperMoleView.Figure).WaitAsync(ct);
        await LoadMedia(
            [.. content.PlaceDrawings.Select(static drawing => drawing.Address), .. _model.AllWords.Select(static word => word.Image)],
            [
                .. _model.AllCorrectWords.Select(static word => word.Audio), content.Game.InstructionsAudio, host.Welcome,
                .. host.Reactions.Correct, .. host.Reactions.Incorrect, .. host.Reactions.TryAgain,
            ],
            [WordTapperMoleView.UpSound, WordTapperMoleView.CaughtSound, WordTapperMoleView.LaughSound],
            ct);
        _stage = WordTapperStage.Build(skin, content, Media);
        _stage.SetParent(null);
        AskAgainAfter(host.SecondsBeforeRepeat, _stage.Host);
        var score = await MakeScoreScreen(ct);
        await Reveal(ct);
        Run(stop => Play(content, score, stop));
    }

    private async Task Play(LpWordTapper.GetWordTapperContentResponse content, ScoreScreenController score, CancellationToken ct)
    {
        Begin(_stage.Rounds, ct);
        _stage.Moles.Dance();
        await Say(content.Game.InstructionsAudio, ct);
        await _stage.Host.Say(content.Environment.Host.Welcome, "wave", ct);
        _stage.Moles.Hide();
        await Loop.Seconds(0.4, ct); // A mole that begins to play above its hole would jump back up there each time.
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

        await Finish(score, ct);
    }

    /// <summary>Until the word is caught. The hard game goes on after the first try.</summary>
    private async Task PlayPhase(CancellationToken ct)
    {
        var wasRight = false;
        while (!wasRight && !(_model.IsBossMode && _model.CurrentWordAttempts > 0))
        {
            TellOfQuestion();
            _stage.Moles.Deal(Word, [.. _model.CurrentPhase.IncorrectWords.Select(static word => word.Image)]);
            GiveTask(SayWanted);

            // Who missed twice sees only the right one.
            var mole = await _stage.Moles.Catch(_model.CurrentWordAttempts > 1 ? Word : null, _model.SecondsSignIsVisible, ct);
            wasRight = _model.PlayerChoseAnswer(mole.Word);
            Session.SendRecordWordRequest(wasRight, Word);
            Events.LogQuestionAnswer(1, wasRight ? 1 : 0, mole.Word, wasRight);
            await (wasRight ? Praise(mole, ct) : Console(mole, ct));
        }
    }

    private async Task Praise(WordTapperMoleView mole, CancellationToken ct)
    {
        UiSounds.Play(WordTapperMoleView.CaughtSound);
        _stage.Moles.Celebrate(mole);
        _stage.Moles.Clear(except: mole);
        await Loop.Seconds(0.45, ct);
        await SayWanted(ct);
        await _stage.Host.Say(Variety.OneOf(_host.Reactions.Correct), "cheer", ct);
        mole.Duck();
        await Loop.Seconds(0.4, ct);
    }

    private async Task Console(WordTapperMoleView mole, CancellationToken ct)
    {
        UiSounds.Play(WordTapperMoleView.LaughSound);
        mole.Laugh();
        _stage.Moles.Clear(except: mole);
        await Loop.Seconds(0.75, ct);
        await _stage.Host.Say(Variety.OneOf(_host.Reactions.Incorrect), "surprised", ct);
        mole.Duck();
        if (_model.IsBossMode)
        {
            return;
        }

        var look = MathF.Min(_model.SecondsSignIsVisible, LongestLook);
        _stage.Moles.Show(Word, look);
        await Loop.Seconds(1, ct);
        await Task.WhenAll(SayWanted(ct), Loop.Seconds(look, ct));
        await _stage.Host.Say(Variety.OneOf(_host.Reactions.TryAgain), "point", ct);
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
            OpenRound(_stage.Rounds, _model.Round);
            await Loop.Seconds(RoundPauseSeconds, ct);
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
            [.. _model.AllCorrectWords.Select(word => Media.Get<Sprite>(word.Image))], [.. _model.PlayerAnswers],
            word => choice.TrySetResult(word), () => choice.TrySetResult(null), Stars).WaitAsync(ct);
        return await choice.Task.WaitAsync(ct);
    }

    private void TellOfQuestion()
    {
        if (_model.CurrentWordAttempts > 0)
        {
            Events.QuestionRepeatProcess(Events.QuestionPresentedId + 1);
        }
        else
        {
            TellOfQuestion(_model.Round, _model.Phase, Word, _model.CurrentPhase.IncorrectWords);
        }
    }
}
