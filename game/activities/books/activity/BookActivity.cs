using App.Activities;
using App.Activities.Books.Stack.Promises;
using App.Activities.Frame;
using BookPlayer.Scripts.Bookplayer;

namespace App.BookActivity.Scripts;

/// <summary>A picture book as an activity. Its stars tell how much of it was really listened to.</summary>
public sealed class BookActivity : Activity
{
    private static readonly (float Least, int Stars)[] StarSteps = [(0.95f, 3), (0.6f, 2), (0.3f, 1)];

    private float? _share;

    public required BookPlayerContext BookPlayerContext { get; init; }

    protected override GameResult? Result => _share is { } share ? new(StarsOf(share), share) : null;

    public static int StarsOf(float share) => Array.Find(StarSteps, step => share >= step.Least).Stars;

    protected override async Task Open(CancellationToken ct)
    {
        var payload = await RequestContent<LpBook.GetBookContentResponse>(ct);
        var bridge = BookPlayerContext.BookBridge;
        bridge.OnBackEvent += PressBackButton;
        bridge.OnAllSaidEvent += share => _share = share;
        bridge.OnBookEndEvent += share => Run(stop => Finish(share, stop));
        await bridge.LoadBook(new BridgeArguments(BookPlayerContext, payload.ActivityId, payload.Game.BookContent, Addresses.CdnRootUrl)).Wait(ct);
        await MakeScoreScreen(ct);
        await Reveal(ct);
        Run(BeginSession);
    }

    private Task Finish(float share, CancellationToken ct)
    {
        _share = share;
        return End(ct);
    }
}
