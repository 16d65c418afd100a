using App.Activities;
using App.Audio;
using App.BubblePopper.Scripts.Core;
using App.ScoreScreen.Scripts;
using App.UI.Kit;
using App.WordGames;
using Kivo.Analytics;
using Zerin.AssetManagement;
using Zerin.Engine;

namespace App.BubblePopper.Scripts.Game;

/// <summary>The flow of the game: a word or a sound is heard, and all bubbles that show it are to be popped.</summary>
internal sealed class BubblePopperGame : Activity
{
    private const string NextRoundSound = "sound_next_round";
    private const string RiseSound = "sound_bubbles_rise";
    private const float SecondsBeforeRepeat = 5;
    private const float PauseSeconds = 2;
    private const float LookSeconds = 2.5f;
    private const float BetweenPopsSeconds = 1.5f;

    private static readonly string[] GladLines = ["voice_great_job", "voice_wonderful", "voice_well_done", "voice_you_did_it"];
    private static readonly string[] ConsolingLines = ["voice_almost"];

    private readonly LoadedAssets _assets = new();
    private readonly Reactions _glad = new(GladLines);
    private readonly Reactions _consoling = new(ConsolingLines);

    // Whether the phase went well, once that is known.
    private TaskCompletionSource<bool>? _phase;

#pragma warning disable CS8618 // All of them are there before the loading screen goes.
    private BubblePopperDataModel _model;
    private GameHost _host;
    private UiNode _rounds;
#pragma warning restore CS8618

    public required BubbleField Bubbles { get; init; }

    /// <summary>Behind the bubbles.</summary>
    public required BubblePlace Place { get; init; }

    /// <summary>Bubbles can be popped now.</summary>
    public bool IsOpen => _phase is { Task.IsCompleted: false };

    public bool IsWanted(string word) => _model.IsCorrectWord(word);

    protected override async Task Open(CancellationToken ct)
    {
        var content = await RequestContent<LpWordBubbles.GetWordBubblesContentResponse>(ct);
        _model = new(content);
        var skin = $"word_bubbles_{content.Environment.EnvironmentType}";
        var words = _model.AllPhases.SelectMany(static phase => phase.CorrectWords.Concat(phase.IncorrectWords)).Select(static word => word.Image);
        await Task.WhenAll(
            _assets.LoadAll<Sprite>([$"{skin}_bg", $"{skin}_bubble", .. words.Distinct()], ct),
            _assets.LoadAll<AudioClip>([content.Game.InstructionsAudio, .. GladLines, .. ConsolingLines, .. _model.AllPhases.Select(static phase => phase.TargetAudio).Distinct()], ct));
        foreach (var sound in (string[])[BubblePopperBubbleView.PopSound, BubblePopperBubbleView.WrongSound, RiseSound, NextRoundSound])
        {
            UiSounds.Prepare(sound);
        }

        _host = Place.Show(_assets.Get<Sprite>($"{skin}_bg"), _assets);
        _host.Tapped += AskAgain;
        _rounds = RoundIndicator.MakeRow(_model.TotalRounds);
        new UiNode("Hud", new Canvas { SortingLayer = Layers.Hud }) { Children = { _rounds } }.SetParent(null);
        Bubbles.Build(_model.MaxBubblesInAPhase, _assets.Get<Sprite>($"{skin}_bubble"));
        Bubbles.OnTap += Touch;
        Node.Add(new RestWatch { Seconds = SecondsBeforeRepeat, Rested = AskAgain, IsBusy = () => !IsOpen || Narrator.IsSpeaking });
        var score = await MakeScoreScreen(ct);
        await Reveal(ct);
        Run(stop => Play(content.Game.InstructionsAudio, score, stop));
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

    private async Task Play(string instructions, ScoreScreenController score, CancellationToken ct)
    {
        // Without a session on the server a child can play all the same. The end makes up for it.
        Loop.Forget(BeginSession(ct));
        RoundIndicator.Show(_rounds, 0);
        await Say(instructions, ct);
        do
        {
            score.HideLayouts();
            _model.Reset();
            RoundIndicator.Show(_rounds, 0);
            while (!_model.FinishedGame)
            {
                await PlayPhase(ct);
                await GoOn(ct);
            }
        }
        while (await WantsToPlayAgain(score, ct));

        LogRating();
        Win(Content.Stars.For(_model.Score), _model.Score);
        await EndSession(ct);
        score.HideLayouts();
        await ShowTickets(ct);
        await Leave();
    }

    private async Task PlayPhase(CancellationToken ct)
    {
        _model.StartPhase();
        var phase = _model.CurrentPhaseData;
        TellOfQuestion(phase);
        UiSounds.Play(RiseSound);
        Bubbles.Deal([.. phase.CorrectWords.Concat(phase.IncorrectWords).Select(static word => word.Image)], _assets);
        _phase = new();
        GiveTask(SayTarget);
        if (!await _phase.Task.WaitAsync(ct))
        {
            await ShowRightOnes(ct);
        }

        var answer = _model.CurrentPlayerData;
        Events.LogQuestionAnswer(phase.CorrectWords.Count, answer.CorrectlyAnswered, answer.WordAnswers[^1], answer.IsCorrect);
        Bubbles.Hide();
    }

    /// <summary>In the frame of the touch.</summary>
    private void Touch(BubblePopperBubbleView bubble)
    {
        if (!IsOpen)
        {
            // While the right ones are shown, a child may pop them, too.
            if (_model.IsCorrectWord(bubble.Word))
            {
                bubble.Burst();
            }

            return;
        }

        var isRight = _model.PlayerChoseAnswer(bubble.Word);
        Session.SendRecordWordRequest(isRight, _model.CurrentPhaseData.CorrectWords[0].Image);
        if (isRight)
        {
            bubble.Burst();
            Loop.Forget(SayTarget(Token));
        }
        else
        {
            bubble.Drop();
        }

        if (!isRight || _model.PhaseWordsDone)
        {
            _phase!.SetResult(isRight); // It is open.
        }
    }

    private async Task ShowRightOnes(CancellationToken ct)
    {
        Bubbles.IsMoving = false;
        foreach (var bubble in Bubbles.Visible.Where(bubble => !_model.IsCorrectWord(bubble.Word)).ToArray())
        {
            bubble.Vanish();
        }

        await Task.WhenAll(_host.Say(_consoling.Next(), "surprised", ct), Loop.Seconds(LookSeconds, ct));
        while (Bubbles.Visible.FirstOrDefault() is { } bubble)
        {
            bubble.Burst();
            Loop.Forget(SayTarget(ct));
            await Loop.Seconds(BetweenPopsSeconds, ct);
        }
    }

    private async Task GoOn(CancellationToken ct)
    {
        var (round, wasRight) = (_model.CurrentRound, _model.CurrentPlayerData.IsCorrect);
        _model.StartNextRoundOrPhase();
        await Task.WhenAll(wasRight ? Cheer(ct) : Task.CompletedTask, Loop.Seconds(PauseSeconds, ct));
        if (!_model.FinishedGame && _model.CurrentRound != round)
        {
            UiSounds.Play(NextRoundSound);
            RoundIndicator.Show(_rounds, _model.CurrentRound);
            await Loop.Seconds(PauseSeconds, ct);
        }
    }

    private async Task Cheer(CancellationToken ct)
    {
        // The word is heard to its end first.
        await Loop.Until(static () => !Narrator.IsSpeaking, ct);
        await _host.Say(_glad.Next(), "cheer", ct);
    }

    private async Task<bool> WantsToPlayAgain(ScoreScreenController screen, CancellationToken ct)
    {
        var choice = new TaskCompletionSource<bool>();
        await screen.ShowFullLayoutSimple(
            [.. _model.AllCorrectWords.Select(_assets.Get<Sprite>)], () => choice.TrySetResult(false), () => choice.TrySetResult(true),
            Content.Stars.For(_model.Score)).WaitAsync(ct);
        return await choice.Task.WaitAsync(ct);
    }

    private void AskAgain()
    {
        if (IsOpen)
        {
            Loop.Forget(SayTarget(Token));
        }
    }

    private Task SayTarget(CancellationToken ct) => Say(_model.CurrentPhaseData.TargetAudio, ct);

    private Task Say(string line, CancellationToken ct) => _assets.Get<AudioClip>(line) is { } clip ? Narrator.Say(clip, ct) : Task.CompletedTask;

    private void TellOfQuestion(LpWordBubbles.Phase phase) => Events.PresentQuestionProcess(
        $"{Content.ActivityId}-{_model.CurrentRound}-{_model.CurrentPhase}", Content.ActivityType, phase.CorrectWords[0].Image,
        _model.CurrentRound, _model.CurrentPhase, 0, [.. phase.IncorrectWords.Select(static word => word.Image).Distinct()]);

    private void LogRating()
    {
        if (_model is not null)
        {
            Events.LogActivitySessionRating(_model.Rating.Earned, _model.Rating.Possible);
        }
    }
}
