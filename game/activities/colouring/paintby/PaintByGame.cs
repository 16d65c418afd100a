using App.Activities;
using App.Activities.Colouring;
using App.Activities.Frame;
using App.ScoreScreen.Scripts;
using App.UI.Audio;
using App.UI.Kit;
using Zerin.Engine;

namespace App.PaintBy.Scripts;

/// <summary>Painting by what is heard. Each thing wants a colour of its own.</summary>
internal sealed class PaintByGame : Activity
{
    public required PaintByModel Model { get; init; }

    public required PiecesLayout Layout { get; init; }

    public required PaintBrush Brush { get; init; }

    public required PaintPalette Palette { get; init; }

    public required RoundButton Submit { get; init; }

    public required CanvasGroup Controls { get; init; }

    // Whatever was painted, it was painted well.
    protected override GameResult? Result => Model.IsAllPainted ? new(Content.Stars.Most, 1) : null;

    protected override (float Earned, float Possible)? Rating => (Model.CurrentlyPaintedPieces, Model.TotalPieces);

    protected override async Task Open(CancellationToken ct)
    {
        Submit.Interactable = false;
        var content = await RequestContent<LpPaintBy.GetPaintByContentResponse>(ct);
        Describe(content.Environment.Background.Split('.')[0]);
        Model.SetColors(content.Game.Colors);
        Palette.Fill(content.Game.Colors, Model);
        await Layout.Init(content, ct);
        var scoreScreen = await MakeScoreScreen(ct);
        scoreScreen.ShowReplayButton(() => Replay(scoreScreen));
        Submit.Clicked += () => Run(stop => Finish(scoreScreen, stop));
        Run(BeginSession);
        await Reveal(ct);
        Model.AddListener(OnColorChange);
        Brush.IsOperable = true;
        Model.PiecePainted += piece => Run(stop => LeadOn(piece, stop));
        GiveTask(AskNext);
    }

    /// <summary>What was painted is named first. Whatever the child does meanwhile, it is never left without a task.</summary>
    private async Task LeadOn(PaintPiece painted, CancellationToken ct)
    {
        var count = Model.CurrentlyPaintedPieces;
        await painted.NameColor(ct);
        await Loop.Until(static () => !Narrator.IsSpeaking, ct); // Another colour may have been taken, and say its name.
        if (Brush.IsOperable && Model.CurrentlyPaintedPieces == count)
        {
            GiveTask(AskNext);
        }
    }

    private Task AskNext(CancellationToken ct) => Model.NextPiece is { } piece ? piece.Ask(ct) : TaskVoice.AskForGreen(Submit, ct);

    private void OnColorChange(PaintByData state)
    {
        Submit.Interactable = Model.IsAllPainted && !state.GameComplete;
        if (Model.IsAllPainted && Submit.Get<TapMe>() is null)
        {
            Submit.Add(new TapMe());
        }
    }

    private async Task Finish(ScoreScreenController scoreScreen, CancellationToken ct)
    {
        Brush.IsOperable = false;
        Controls.Interactable = false;
        PutOffReminder();
        Model.FinishGame();
        if (Model.IsReplay)
        {
            Events.LogActivitySessionCompleted(Content.Stars.Most, Content.Stars.Most);
            LogRating();
        }

        await Exhibition.Open(Layout.Node, Controls, ct);
        await scoreScreen.ShowStarLayout(() => Run(stop => GoOn(scoreScreen, stop)), Stars);
    }

    private void Replay(ScoreScreenController scoreScreen)
    {
        scoreScreen.HideLayouts();
        Controls.Interactable = true;
        Model.Reset();
        Brush.IsOperable = true;
        GiveTask(AskNext);
    }

    private async Task GoOn(ScoreScreenController scoreScreen, CancellationToken ct)
    {
        await EndSession(ct);
        scoreScreen.HideLayouts();
        await ShowTickets(ct);
        await Leave();
    }
}
