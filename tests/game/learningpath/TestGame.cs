using App.Activities;
using App.Activities.Analytics;
using App.Activities.Frame;
using App.ScoreScreen.Scripts;

namespace Kivo.Tests.LearningPath;

/// <summary>The smallest activity: it is won as soon as it can be played.</summary>
internal sealed class TestGame : Activity
{
    public const string Name = "TestGame";

    private ScoreScreenController? _score;
    private float? _result;

    /// <summary>What a test has in mind for it. Other tests play at the same time.</summary>
    public Plan Planned { get; init; } = new();

    /// <summary>From 0 to 1.</summary>
    public float Score { get; init; } = 0.95f;

    public ActivityAnalyticModel Model => Session;

    protected override GameResult? Result => _result is { } score ? Rate(score) : null;

    protected override async Task Open(CancellationToken ct)
    {
        await RequestContent<LpPuzzleJigsaw.GetPuzzleJigsawContentResponse>(ct);
        Planned.Prepare();
        _score = await MakeScoreScreen(ct);
        await Reveal(ct);
        if (!Planned.ForgetsSession)
        {
            await Session.GetActivityStartResponse();
        }

        _result = Score;
        await _score.ShowStarLayout(() => Run(Finish), Stars);
    }

    private async Task Finish(CancellationToken ct)
    {
        Planned.TryAgain();
        await EndSession(ct);
        Planned.Thank();
        _score?.HideLayouts();
        await ShowTickets(ct);
        await Leave();
    }

    internal sealed class Plan
    {
        /// <summary>Happens between the content's arrival and the first touch.</summary>
        public Action Prepare { get; set; } = static () => { };

        /// <summary>Nobody says that the game begins.</summary>
        public bool ForgetsSession { get; set; }

        /// <summary>Happens when the stars were seen, and before they are reported: the child may play again for more.</summary>
        public Action TryAgain { get; set; } = static () => { };

        /// <summary>Happens when the server knows the result.</summary>
        public Action Thank { get; set; } = static () => { };
    }
}
