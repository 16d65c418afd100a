/*
 * Takes the address from the navigation arguments and opens it in a web view, whose callback
 * starts GoBack. Without an address it logs an error and goes back at once. GoBack raises the
 * loading screen, waits for the landscape orientation and pops this page.
 */
using App.Core.Utilities;
using App.CoreServices.Webview;
using App.Loading;
using App.Utilities;
using Zerin.Engine;
using Zerin.Navigation;

namespace App.ParentSection.Scripts;

/// <summary>Opens the parents' web page on a phone or tablet, and leads back when it is closed.</summary>
public sealed class ParentSectionWebviewProxy : Component
{
    public const string SceneName = "ParentSectionMobileProxy";

    private const int MillisecondsToSettle = 500;

    public required Navigator Navigator { get; init; }

    public required ILoadingScreen LoadingScreen { get; init; }

    protected override void OnStart()
    {
        // Arguments that are missing or of another type become null here and end in the error
        // path, like an empty "url".
        var values = Navigator.TopItem.Args as IReadOnlyDictionary<string, string>;
        if (values?.GetValueOrDefault("url") is { Length: > 0 } url)
        {
            WebviewService.CreateSafeBrowsingInstance(url, () => Loop.Forget(GoBack(Token)));
            return;
        }

        Log.Error("No url was provided for navigation. Returning to previous area.");
        Loop.Forget(GoBack(Token));
    }

    private async Task GoBack(CancellationToken ct)
    {
        // If a wait fails, the page is still popped; if the token is cancelled, it is not.
        try
        {
            await LoadingScreen.ShowFull(LoadingScreenType.DEFAULT).WaitAsync(ct);
            await Loop.Delay(MillisecondsToSettle, ct);
            await SmartOrientation.WaitForOrientation(ScreenOrientation.LandscapeLeft).WaitAsync(ct);
        }
        finally
        {
            // Without it the parent would be stuck behind the loading screen.
            if (!ct.IsCancellationRequested)
            {
                Navigator.Pop();
            }
        }
    }
}
