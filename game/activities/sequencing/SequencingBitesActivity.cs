using App.Activities;
using App.Activities.Frame;
using App.SequencingBites.Scripts.Core;
using App.SequencingBites.Scripts.Engine;
using App.SpeechActivities.Scripts.ScoreScreen;

namespace App.SequencingBites.Scripts.Kivo;

/// <summary>Brings the child to the food machine, and home again with stars and tickets.</summary>
internal sealed class SequencingBitesActivity : Activity
{
    private const float RoundRating = 2;

    private readonly SequencingBitesAssetProvider _assets = new();
    private SequencingBitesDataModel? _dataModel;

    public required SequencingBitesGame Game { get; init; }

    protected override GameResult? Result => _dataModel is { IsGameFinished: true } model ? new(model.Stars, model.Score) : null;

    protected override (float Earned, float Possible)? Rating => _dataModel is { } model ? (model.RoundResults.Sum(), RoundRating * model.Rounds.Count) : null;

    protected override async Task Open(CancellationToken ct)
    {
        var content = await RequestContent<LpSequencingBites.GetSequencingBitesContentResponse>(ct);
        var profile = Family.ActiveProfileUuid ?? "";
        _dataModel = new SequencingBitesDataModel(content);
        await new SequencingBitesBootstrapper(Api, profile).GetUserPetInfo(_dataModel).WaitAsync(ct);
        await _assets.LoadAllAssets(_dataModel, content, ct);
        Game.InitializeGame(_dataModel, _assets, _assets.BuildPet(_dataModel.PetLabel, _dataModel.PetColor), profile, GiveTask);
        Game.OnRoundStarted += RoundStartedHandler;
        Game.OnPlayerAnswered += PlayerAnsweredHandler;
        await Reveal(ct);
        Run(BeginSession);
        Run(stop => Play(_dataModel, stop));
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _assets.Release();
    }

    private async Task Play(SequencingBitesDataModel model, CancellationToken ct)
    {
        await Game.Play(ct);
        var score = new SpeechActivitiesScoreDataModel(new()
        {
            Stars = Stars,
            Words = [.. model.Rounds.Select(round => model.BitesType == LpSequencingBites.SequencingBitesType.Word ? string.Join(' ', round.CorrectAnswer) : round.Target.Text)],
            WordImages = [.. model.Rounds.Select(round => _assets.FindPicture(round.Target.Image))],
            WordAudios = [.. model.Rounds.Select(round => _assets.FindVoice(round.Target.Audio))],
            RoundResults = [.. model.RoundResults],
            HasMic = false,
            IsImageForReplay = true,
            ForceNoMicButtonHidden = true,
            ForceSmileyImageShown = true,
        });
        var screen = new SpeechActivitiesScoreScreen(score);
        screen.SetParent(null);

        // Rounds can be played again for more stars until the checkmark.
        for (var isFirstTime = true; await screen.Ask(isFirstTime, ct) is { } round; isFirstTime = false)
        {
            await Game.StartReplayRound(round, ct);
            score.UpdateRound(round, model.RoundResults[round]);
            score.UpdateStars(Stars);
        }

        await EndSession(ct);
        screen.Active = false;
        await ShowTickets(ct);
        await Leave();
    }

    private void RoundStartedHandler(int round, int feedbackRound)
    {
        var (target, tiles) = (_dataModel!.GetTarget(round).Text, _dataModel.GetTiles()); // A round belongs to a model.
        Events.PresentQuestionProcess(
            $"{Content.ActivityId}-{round}-{feedbackRound}", Launch.CurrentActivityType, target, round, feedbackRound, feedbackRound,
            [.. tiles.Select(static tile => tile.Text).Where(text => !_dataModel.Answer.Contains(text))]);
    }

    private void PlayerAnsweredHandler(int round, int feedbackRound, bool result)
    {
        var target = _dataModel!.GetTarget(round).Text; // As above.
        Session.SendRecordWordRequest(result, target);
        Events.LogQuestionAnswer(RoundRating, result ? RoundRating : 0, target, result);
    }
}
