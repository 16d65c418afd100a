using App.Activities;
using App.Activities.Colouring;
using App.Activities.Frame;
using App.ScoreScreen.Scripts;
using App.Services.Content;
using App.UI.Audio;
using Zerin.Engine;

namespace App.ArtActivities.Scripts;

/// <summary>Free colouring: one picture, and as much time as the child wants.</summary>
internal sealed class ArtActivitiesGame : Activity
{
    private readonly LoadedAssets _assets = new();
    private bool _isFinished;

    public required TextureWriter Canvas { get; init; }

    /// <summary>The box that the picture has to fit.</summary>
    public required UiNode GameArea { get; init; }

    public required Easel Easel { get; init; }

    public required UIController Controls { get; init; }

    protected override GameResult? Result => _isFinished ? new(Content.Stars.Most, 1) : null;

    protected override (float Earned, float Possible)? Rating => (_isFinished ? 1 : 0, 1);

    protected override async Task Open(CancellationToken ct)
    {
        var content = await RequestContent<LpArt.GetArtContentResponse>(ct);
        Describe(content.Environment.Background.Split('.')[0]);
        Canvas.Renderer.Sprite = await _assets.Load<Sprite>(content.Environment.Background, ct) ??
                              throw new ActivityContentException($"The picture '{content.Environment.Background}' is missing.");
        FitCanvas();
        Canvas.MarkReady();
        var scoreScreen = await MakeScoreScreen(ct);
        scoreScreen.ShowReplayButton(() => Replay(scoreScreen, content.Environment.ActivityStartAudio));
        Controls.OnSubmit += () => Run(stop => Finish(scoreScreen, stop));
        Run(BeginSession); // Takes the price in the ticket town: nobody pays for a picture that is gone.
        await Reveal(ct);
        Begin(content.Environment.ActivityStartAudio);
        Controls.Model.AddListener(picture =>
        {
            if (picture.ActionCount > 0)
            {
                PutOffReminder(); // Also where it is painted by taps.
            }
        });
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _assets.Release();
    }

    private void FitCanvas()
    {
        var size = Canvas.GetSize();
        (Canvas.Node.Position, Canvas.Node.Scale) = Easel.Fit(GameArea, size);
        Easel.Size = size * Screen.PixelsPerUnit;
    }

    private void Begin(string invitation)
    {
        Controls.SetPainting(true);
        if (invitation.Length > 0)
        {
            GiveTask(ct => Narrator.Say(invitation, ct));
        }
    }

    private async Task Finish(ScoreScreenController scoreScreen, CancellationToken ct)
    {
        Controls.SetPainting(false);
        PutOffReminder();
        Audio.StopVoice(); // It may be said just now.
        _isFinished = true;
        await Exhibition.Open(Canvas.Node, Controls.Controls, ct);
        await scoreScreen.ShowStarLayout(() => Run(stop => GoOn(scoreScreen, stop)), Stars);
    }

    private void Replay(ScoreScreenController scoreScreen, string invitation)
    {
        scoreScreen.HideLayouts();
        Canvas.RestoreOriginal();
        Loop.Forget(Session.GetActivityStartResponse()); // Each picture is a session of its own; what was won stays.
        Begin(invitation);
    }

    private async Task GoOn(ScoreScreenController scoreScreen, CancellationToken ct)
    {
        await EndSession(ct);
        scoreScreen.HideLayouts();
        await ShowTickets(ct);
        await Leave();
    }
}
