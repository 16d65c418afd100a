using App.Activities.Frame;
using App.Activities.WordGames;
using App.Activities.WordGames.Bubbles;
using App.BubblePopper.Scripts.Core;
using App.ScoreScreen.Scripts;
using App.UI.Audio;
using App.UI.Kit;
using App.WordGames;
using Kivo.Rules;
using Zerin.Engine;

namespace App.BubblePopper.Scripts.Game;

/// <summary>The flow of the game: a word or a sound is heard, and all bubbles that show it are to be popped.</summary>
internal sealed class BubblePopperGame : WordGame
{
    private const string RiseSound = OwnEffects.BubblesRise;
    private const string LaughSound = OwnEffects.Laugh;
    private const float SecondsBeforeRepeat = 5;
    private const float PauseSeconds = 2;
    private const float LookSeconds = 2.5f;
    private const float BetweenPopsSeconds = 1.5f;

    private static readonly string[] GladLines = [OwnMedia.GreatJob, OwnMedia.Wonderful, OwnMedia.WellDone, OwnMedia.YouDidIt];
    private static readonly string[] ConsolingLines = [OwnMedia.Almost];

    private string[] _friends = [];


    // Ends with whether the phase went well.
    private TaskCompletionSource<bool>? _phase;

#pragma warning disable CS8618 // All of them are there before the loading screen goes.
    private BubblePopperDataModel _model;
    private GameHost _host;
    private UiNode _rounds;
#pragma warning restore CS8618

    public required BubbleField Bubbles { get; init; }

    /// <summary>Behind the bubbles.</summary>
    public required BubblePlace Place { get; init; }

    public override bool IsOpen => _phase is { Task.IsCompleted: false };

    protected override string WantedVoice => _model.CurrentPhaseData.TargetAudio;

    protected override GameResult? Result => _model is { FinishedGame: true } ? Rate(_model.ScoreEarned) : null;

    protected override (float Earned, float Possible)? Rating => _model is null ? null : _model.ScoreRecord;

    public bool IsWanted(BubblePopperBubbleView bubble) => _model.IsCorrectWord(bubble.Word);

    protected override async Task Open(CancellationToken ct)
    {
        var content = await RequestContent<LpWordBubbles.GetWordBubblesContentResponse>(ct);
        _model = new(content);
        _friends = [.. Speakers.Met.Select(static friend => OwnPictures.Of(Figures.NameOf(friend)))];
        var words = _model.AllPhases.SelectMany(static phase => phase.CorrectWords.Concat(phase.IncorrectWords));
        await LoadMedia(
            [.. content.PlaceDrawings.Select(static drawing => drawing.Address), .. _friends, .. words.Select(static word => word.Image)],
            [content.Game.InstructionsAudio, .. GladLines, .. ConsolingLines, .. _model.AllPhases.Select(static phase => phase.TargetAudio)],
            [BubblePopperBubbleView.PopSound, BubblePopperBubbleView.WrongSound, RiseSound, LaughSound],
            ct);
        _host = Place.Show(Media.Get<Sprite>($"{content.Skin}_bg"), Media);
        _rounds = RoundIndicator.MakeRow(_model.TotalRounds);
        new UiNode("Hud", new Canvas { SortingLayer = Layers.Hud }) { Children = { _rounds } }.SetParent(null);
        Bubbles.Build(_model.MaxBubblesInAPhase, Media.Get<Sprite>($"{content.Skin}_bubble"));
        Bubbles.OnTap += OnBubbleTap;
        AskAgainAfter(SecondsBeforeRepeat, _host);
        var score = await MakeScoreScreen(ct);
        await Reveal(ct);
        Run(stop => Play(content.Game.InstructionsAudio, score, stop));
    }

    private async Task Play(string instructions, ScoreScreenController score, CancellationToken ct)
    {
        Begin(_rounds, ct);
        LetToysRise();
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

        await Finish(score, ct);
    }

    private async Task PlayPhase(CancellationToken ct)
    {
        _model.StartPhase();
        var phase = _model.CurrentPhaseData;
        TellOfQuestion(_model.CurrentRound, _model.CurrentPhase, phase.CorrectWords[0].Image, phase.IncorrectWords.Distinct());
        UiSounds.Play(RiseSound);
        Bubbles.Deal([.. phase.CorrectWords.Concat(phase.IncorrectWords).Select(static word => word.Image)], Media);
        _phase = new();
        GiveTask(SayWanted);
        if (!await _phase.Task.WaitAsync(ct))
        {
            await ShowRightOnes(ct);
        }

        var answer = _model.CurrentPlayerData;
        Events.LogQuestionAnswer(phase.CorrectWords.Count, answer.CorrectlyAnswered, answer.WordAnswers[^1], answer.IsCorrect);
        Bubbles.Keep(static _ => false);
    }

    /// <summary>In the very step of the touch.</summary>
    private void OnBubbleTap(BubblePopperBubbleView bubble)
    {
        if (!IsOpen)
        {
            // While the right ones are shown, a child may pop them, too, and between two words there are some to play with.
            bubble.Burst();
            if (_friends.Contains(bubble.Word))
            {
                UiSounds.Play(LaughSound);
            }

            return;
        }

        var isRight = _model.PlayerChoseAnswer(bubble.Word);
        Session.SendRecordWordRequest(isRight, _model.CurrentPhaseData.CorrectWords[0].Image);
        if (isRight)
        {
            bubble.Burst();
            Loop.Forget(SayWanted(Token));
        }
        else
        {
            bubble.Drop();
            Bubbles.Keep(IsWanted);
        }

        if (!isRight || _model.PhaseWordsDone)
        {
            _phase!.SetResult(isRight); // It is open.
        }
    }

    private async Task ShowRightOnes(CancellationToken ct)
    {
        await Task.WhenAll(_host.Say(Variety.OneOf(ConsolingLines), "surprised", ct), Loop.Seconds(LookSeconds, ct));
        while (Bubbles.Visible.FirstOrDefault() is { } bubble)
        {
            bubble.Burst();
            Loop.Forget(SayWanted(ct));
            await Loop.Seconds(BetweenPopsSeconds, ct);
        }
    }

    private async Task GoOn(CancellationToken ct)
    {
        var (round, wasRight) = (_model.CurrentRound, _model.CurrentPlayerData.IsCorrect);
        _model.StartNextRoundOrPhase();
        if (!_model.FinishedGame)
        {
            LetToysRise();
        }

        await Task.WhenAll(wasRight ? Cheer(ct) : Task.CompletedTask, Loop.Seconds(PauseSeconds, ct));
        if (_model.CurrentRound != round)
        {
            OpenRound(_rounds, _model.CurrentRound);
            await Loop.Seconds(PauseSeconds, ct);
        }
    }

    private void LetToysRise()
    {
        var friend = _friends[Dice.Int(0, _friends.Length)];
        Bubbles.Rise(friend, Media.Get<Sprite>(friend));
    }

    private async Task Cheer(CancellationToken ct)
    {
        // The word is heard to its end first.
        await Loop.Until(static () => !Narrator.IsSpeaking, ct);
        await _host.Say(Variety.OneOf(GladLines), "cheer", ct);
    }

    private async Task<bool> WantsToPlayAgain(ScoreScreenController screen, CancellationToken ct)
    {
        var choice = new TaskCompletionSource<bool>();
        await screen.ShowFullLayoutSimple(
            [.. _model.AllCorrectWords.Select(Media.Get<Sprite>)], () => choice.TrySetResult(false), () => choice.TrySetResult(true), Stars).WaitAsync(ct);
        return await choice.Task.WaitAsync(ct);
    }
}
