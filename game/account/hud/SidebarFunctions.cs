using System.Numerics;
using App.Account.Hud;
using App.Audio;
using App.CoreServices.Logging;
using App.CoreServices.Webview;
using App.DesktopSettingsMenu.Scripts;
using App.Loading;
using App.UI.Buttons;
using App.UI.ParentGate;
using Zerin.Engine;
using Zerin.Navigation;

namespace App.UI.Scripts;

/// <summary>What the buttons of the sidebar do. Whatever leaves the child's area asks for a grown-up first.</summary>
public sealed class SidebarFunctions(Action? onLogout, Action<string>? onChildChange, Action? onExit)
{
    private const string ParentSectionProxySceneKey = "ParentSectionMobileProxy";

    private readonly FlowGuard _guard = new();
    private readonly ParentGateOpener _parentGate = new();

    public required Navigator Navigator { get; init; }

    public required ILoadingScreen LoadingScreen { get; init; }

    public required IAudioPlayer AudioPlayer { get; init; }

    public required LogService LogService { get; init; }

    /// <summary>Phones have none.</summary>
    public required IDesktopSettingsMenu? DesktopMenu { get; init; }

    public required ParentPage ParentPage { get; init; }

    public required bool CanLogOut { get; init; }

    /// <summary>Called when another child was chosen.</summary>
    public Action<string>? OnChildChange { get; } = onChildChange;

    public static Tween Tween(UiNode rectTransform, Vector2 startPosition, Vector2 endPosition, float duration, Ease easeType)
    {
        rectTransform.At = rectTransform.At with { X = startPosition.X };
        return rectTransform.SlideXTo(endPosition.X, duration).Eased(easeType);
    }

    public void OpenParentSettingsApp(string url)
    {
        if (Platform.Current.IsMobile)
        {
            Navigator.PushNamed(ParentSectionProxySceneKey, new Dictionary<string, string> { ["url"] = url });
        }
        else
        {
            WebviewService.CreateSafeBrowsingInstance(url);
        }
    }

    public void ChangeUser(CancellationToken ct) => Loop.Forget(_guard.Run(async () =>
    {
        AudioPlayer.FadeOutBgm(0.5f);
        await LoadingScreen.ShowFull(LoadingScreenType.DEFAULT).WaitAsync(ct);
        Navigator.PushNamed("StudentSelector");
    }));

    public void GoToParentSettings() => AskBefore(async () => OpenParentSettingsApp(await ParentPage.FindAddress()));

    public void Logout() => AskBefore(async () =>
    {
        await AppFlowActions.AppFlowActions.Logout(restart: true);
        onLogout?.Invoke();
        OpenLogin();
    });

    public void Exit()
    {
        onExit?.Invoke();
        DesktopMenu?.ShowMenu();
    }

    /// <summary>To be called by whoever made this.</summary>
    public void Destroy() => _parentGate.Release();

    /// <summary>With a session the game has started again, and finds the way there by itself.</summary>
    private void OpenLogin()
    {
        if (Navigator.Count > 0)
        {
            Navigator.PushAndReplaceNamed("Login");
        }
    }

    private void AskBefore(Func<Task> action) => Loop.Forget(_guard.Run(async () =>
    {
        try
        {
            if (await _parentGate.Ask())
            {
                await action();
            }
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            LogService.Error(e.Message);
        }
    }));
}
