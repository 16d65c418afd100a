using App.Announcements.Scripts;
using App.Core.Utilities;
using App.CoreServices.Webview;
using App.Loading;
using App.UI.ParentGate;
using App.Utilities;
using Zerin.Engine;

namespace App.AnnouncementWebview.Scripts;

/// <summary>Opens the web pages that announcements lead to, after a grown-up agreed.</summary>
public sealed class AnnouncementWebviewAction : Component
{
    private const int MillisecondsToSettle = 500;

    private AnnouncementViewController? _controller;
    private ParentGateOpener? _parentGate;

    public required ILoadingScreen LoadingScreen { get; init; }

    public void Init(AnnouncementViewController controller)
    {
        _controller = controller;
        _parentGate = new ParentGateOpener(controller.ParentGateBlueprint);
        controller.OnAnnouncementSelect += OnAnnouncementSelect;
    }

    protected override void OnDestroy()
    {
        _controller?.OnAnnouncementSelect -= OnAnnouncementSelect;
        _parentGate?.Release();
    }

    private async Task TurnBack(CancellationToken ct)
    {
        await LoadingScreen.ShowFull(LoadingScreenType.DEFAULT).WaitAsync(ct);
        await Loop.Delay(MillisecondsToSettle, ct);
        await SmartOrientation.WaitForOrientation(ScreenOrientation.LandscapeLeft);
        await LoadingScreen.HideFull();
    }

    private void OnAnnouncementSelect(object sender, AnnouncementViewActionArgs e)
    {
        if (e.CurrentAnnouncement?.AnnouncementData is { RouteIsUrl: true, Route: { } route })
        {
            Loop.Forget(DisplayParentGate(route.Name));
        }
    }

    private async Task DisplayParentGate(string url)
    {
        if (_parentGate is { } gate && await gate.Ask())
        {
            await DisplayWebview(url);
        }
    }

    private async Task DisplayWebview(string url)
    {
        if (!Platform.Current.IsMobile)
        {
            WebviewService.CreateSafeBrowsingInstance(url);
            return;
        }

        await SmartOrientation.WaitForOrientation(ScreenOrientation.Portrait);
        WebviewService.CreateSafeBrowsingInstance(url, () => Loop.Forget(TurnBack(Token)));
    }
}
