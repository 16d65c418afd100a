using App.Activities;
using App.Activities.Books.Stack.Promises;
using BookPlayer.Scripts.Bookplayer;
using Kivo.Analytics;

namespace App.BookActivity.Scripts;

/// <summary>A picture book as an activity. Its stars tell how much of it was really listened to.</summary>
public sealed class BookActivity : Activity
{
    private static readonly (float Least, int Stars)[] StarSteps = [(0.95f, 3), (0.6f, 2), (0.3f, 1)];

    public required BookPlayerContext BookPlayerContext { get; init; }

    public static int StarsOf(float share) => Array.Find(StarSteps, step => share >= step.Least).Stars;

    protected override async Task Open(CancellationToken ct)
    {
        var payload = await RequestContent<LpBook.GetBookContentResponse>(ct);
        var bridge = BookPlayerContext.BookBridge;
        bridge.OnBackEvent += () => Run(_ => LeaveBook());
        bridge.OnBookEndEvent += share => Run(stop => Finish(share, stop));
        await bridge.LoadBook(new BridgeArguments(BookPlayerContext, payload.ActivityId, payload.Game.BookContent, Addresses.CdnRootUrl)).Wait(ct);
        await MakeScoreScreen(ct);
        await Reveal(ct);
        Run(BeginSession);
    }

    private Task Finish(float share, CancellationToken ct)
    {
        var stars = StarsOf(share);
        Win(stars, share);
        return End(share, (screen, goOn) => screen.ShowStarLayout(goOn, stars), ct);
    }

    private Task LeaveBook() => Leave(async () =>
    {
        OnCancelled(KivoActivityCancelReason.BackButton);
        Launch.OnActivityBack();
        await Cover();
        GoBack();
    });
}
