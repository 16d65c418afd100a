/*
 * Builds two sample scenes, each a painted ground and a node whose component makes the real screen
 * from its template when it starts. The score sample loads its pictures first, then shows the
 * layout with fixed results and passes the stars as a callback. The ticket sample needs no loading
 * and shows its amounts at once.
 */
using App.Activities.Frame.ScoreScreen;
using App.Activities.Frame.TicketScreen;
using App.ScoreScreen.Scripts;
using App.TicketScreen.Scripts;
using App.UI.Kit;
using Kivo.Rules;
using Zerin.Engine;

namespace App.Activities.Frame;

/// <summary>The end of an activity with made-up results, over a scene.</summary>
internal static class EndScreenSamples
{
    private static readonly (string Word, string Picture)[] Words =
        [("hand", OwnPictures.Hand), ("loudspeaker", OwnPictures.Loudspeaker), ("microphone", OwnPictures.Microphone), ("book", OwnPictures.OpenBook)];

    public static IEnumerable<Node> BuildScore() => [Ground(), new Node("Score", new ScoreSample())];

    public static IEnumerable<Node> BuildTickets() => [Ground(), new Node("Tickets", new TicketSample())];

    private static UiNode Ground() => new("Ground", new Canvas(), new Plate { Radius = 0, Fill = Ink.Down(0, 1080, Palette.TintSky, Palette.TintLeaf) });

    private sealed class ScoreSample : Component
    {
        private readonly List<AssetHandle<Sprite>> _pictures = [];

        protected override void OnStart() => Loop.Forget(Show(Token));

        protected override void OnDestroy() => _pictures.ForEach(static picture => picture.Release());

        private async Task Show(CancellationToken ct)
        {
            var screen = new NodeTemplate("ScoreScreen", ScoreScreenTemplate.Build).Instantiate<ScoreScreenController>();
            // The handles are stored before the wait, so OnDestroy releases them even when the
            // wait below is cut short.
            _pictures.AddRange(Words.Select(static word => Assets.Load<Sprite>(word.Picture)));
            var pictures = await Task.WhenAll(_pictures.Select(static picture => picture.Wait())).WaitAsync(ct);
            screen.ShowReplayButton(screen.ReDisplayScoreScreen);
            // Pictures and words both follow the order of Words, and the flags are four as well:
            // whoever adds a word there has to add a flag here.
            await screen.ShowFullLayout(pictures, [true, true, false, true], static _ => { }, ShowStars, 3, true, [.. Words.Select(static word => word.Word)]);

            void ShowStars() => Loop.Forget(screen.ShowStarLayout(screen.ReDisplayScoreScreen, 2));
        }
    }

    private sealed class TicketSample : Component
    {
        protected override void OnStart()
        {
            var screen = new NodeTemplate("TicketScreen", TicketScreenTemplate.Build).Instantiate<TicketScreenController>();
            // The callback loads this same scene anew, which starts the sample from the beginning.
            Loop.Forget(screen.ShowFullLayout(() => Scene.Load("TicketScreenSample"), new() { CurrencyAmount = 7, CurrencyBalance = 31 }));
        }
    }
}
