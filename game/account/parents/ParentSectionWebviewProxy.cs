using App.CoreServices.Webview;
using App.Loading;
using App.Utilities;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.ParentSection.Scripts;

/// <summary>Opens the parents' web page on a phone or tablet, and leads back when it is closed.</summary>
public sealed class ParentSectionWebviewProxy : Component
{
    public const string SceneName = "ParentSectionMobileProxy";

    private const int MillisecondsToSettle = 500;

    public static IEnumerable<Node> BuildScene() => [new Node("Camera", new Camera()), new Node("Parent section", new ParentSectionWebviewProxy())];

    protected override void OnStart()
    {
        var navigator = GlobalContext.Need<Navigator>();
        var values = navigator.TopItem.Args as IReadOnlyDictionary<string, string>;
        if (values?.GetValueOrDefault("url") is { Length: > 0 } url)
        {
            WebviewService.CreateSafeBrowsingInstance(url, () => Loop.Forget(GoBack(navigator, Token)));
            return;
        }

        Log.Error("No url was provided for navigation. Returning to previous area.");
        Loop.Forget(GoBack(navigator, Token));
    }

    private static async Task GoBack(Navigator navigator, CancellationToken ct)
    {
        try
        {
            await GlobalContext.Need<ILoadingScreen>().ShowFull(LoadingScreenType.DEFAULT).WaitAsync(ct);
            await Loop.Delay(MillisecondsToSettle, ct);
            await SmartOrientation.WaitForOrientation(ScreenOrientation.LandscapeLeft);
        }
        finally
        {
            // Without it the parent would be stuck behind the loading screen.
            if (!ct.IsCancellationRequested)
            {
                navigator.Pop();
            }
        }
    }
}
