using App.Account;
using App.Activities;
using App.ScoreScreen.Scripts;
using App.SequencingBites.Scripts.Core;
using App.SequencingBites.Scripts.Engine;
using Kivo.Api;
using Zerin.Engine;
using Zerin.State;

namespace App.SequencingBites.Scripts.Kivo;

/// <summary>Brings the child to the food machine, and home again with stars and tickets.</summary>
internal sealed class SequencingBitesActivity : Activity
{
    private const float RoundRating = 2;

    private readonly SequencingBitesAssetProvider _assets = new();
    private SequencingBitesDataModel? _dataModel;

    public required SequencingBitesGame Game { get; init; }

    protected override (float Earned, float Possible)? Rating => _dataModel is { } model ? (model.RoundResults.Sum(), RoundRating * model.Rounds.Count) : null;

    protected override async Task Open(CancellationToken ct)
    {
        var content = await RequestContent<LpSequencingBites.GetSequencingBitesContentResponse>(ct);
        var profile = GlobalContext.Need<AccountModel>().ProfileModel.ActiveProfileUuid ?? "";
        _dataModel = new SequencingBitesDataModel(content);
        await new SequencingBitesBootstrapper(GlobalContext.Need<IApi>(), profile).GetUserPetInfo(_dataModel).WaitAsync(ct);
        await _assets.LoadAllAssets(_dataModel, content.Game, ct);
        Game.InitializeGame(_dataModel, _assets, _assets.BuildPet(_dataModel.PetLabel, _dataModel.PetColor), profile, GiveTask);
        Game.OnRoundStarted += RoundStartedHandler;
        Game.OnPlayerAnswered += PlayerAnsweredHandler;
        var score = await MakeScoreScreen(ct);
        await Reveal(ct);
        Run(BeginSession);
        Run(stop => Play(_dataModel, score, stop));
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _assets.Release();
    }

    private async Task Play(SequencingBitesDataModel model, ScoreScreenController score, CancellationToken ct)
    {
        await Game.Play(ct);

        // Rounds can be played again for more stars until the checkmark.
        while (await ShowScore(model, score, ct) is { } round)
        {
            score.HideLayouts();
            await Game.StartReplayRound(round, ct);
        }

        Win(model.Stars, model.Score);
        await EndSession(ct);
        score.HideLayouts();
        await ShowTickets(ct);
        await Leave();
    }

    /// <returns>The round that the child wants to play again; null for the checkmark.</returns>
    private async Task<int?> ShowScore(SequencingBitesDataModel model, ScoreScreenController score, CancellationToken ct)
    {
        var choice = new TaskCompletionSource<int?>();
        await score.ShowFullLayout(
            [.. model.Rounds.Select(round => _assets.FindPicture(round.Target.Image))],
            [.. model.RoundResults.Select(static result => result > 0)],
            round => Loop.Complete(choice, round),
            () => Loop.Complete(choice, null),
            model.Stars,
            words: [.. model.Rounds.Select(static round => round.Target.Text)]).WaitAsync(ct);
        return await choice.Task.WaitAsync(ct);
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
