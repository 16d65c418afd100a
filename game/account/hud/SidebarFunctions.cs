using System.Numerics;
using App.Account;
using App.Audio;
using App.CoreServices.Identity;
using App.CoreServices.Logging;
using App.CoreServices.Webview;
using App.DesktopSettingsMenu.Scripts;
using App.Loading;
using App.ParentGate;
using App.Utilities;
using BuildVariant.Scripts;
using Google.Protobuf;
using Kivo.Api;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.UI.Scripts;

/// <summary>What the buttons of the sidebar do. Whatever leaves the child's area asks for a grown-up first.</summary>
public sealed class SidebarFunctions(Action? onLogout, Action<string>? onChildChange, Action? onExit)
{
    private const string ParentSectionProxySceneKey = "ParentSectionMobileProxy";

    private readonly FlowGuard _guard = new();
    private readonly ParentGateOpener _parentGate = new();

    /// <summary>A computer that signs itself in would only lead back to the same child.</summary>
    public static bool CanLogOut => BuildVariantSystem.Initialized && !BuildVariantSystem.Config.AutoAccountCreation;

    /// <summary>Called when another child was chosen.</summary>
    public Action<string>? OnChildChange { get; } = onChildChange;

    private static Context Services => GlobalContext.Context;

    public static Tween Tween(UiNode rectTransform, Vector2 startPosition, Vector2 endPosition, float duration, Ease easeType)
    {
        rectTransform.At = rectTransform.At with { X = startPosition.X };
        return rectTransform.SlideXTo(endPosition.X, duration).Eased(easeType);
    }

    public static void OpenParentSettingsApp(string url)
    {
        if (Platform.Current.IsMobile)
        {
            Services.Need<Navigator>().PushNamed(ParentSectionProxySceneKey, new Dictionary<string, string> { ["url"] = url });
        }
        else
        {
            WebviewService.CreateSafeBrowsingInstance(url);
        }
    }

    public void ChangeUser() => Loop.Forget(_guard.Run(static async () =>
    {
        Services.Need<IAudioPlayer>().FadeOutBgm(0.5f);
        await Services.Need<ILoadingScreen>().ShowFull(LoadingScreenType.DEFAULT);
        Services.Need<Navigator>().PushNamed("StudentSelector");
    }));

    public void GoToParentSettings() => AskBefore(static async () => OpenParentSettingsApp(await FindParentSection()));

    public void Logout() => AskBefore(async () =>
    {
        // With a session the game starts again, and finds the way to the login by itself.
        var restarts = Services.Need<IdentityModel>().Token.Length > 0;
        await AppFlowActions.AppFlowActions.Logout(restart: true);
        onLogout?.Invoke();
        if (!restarts)
        {
            Services.Need<Navigator>().PushAndReplaceNamed("Login");
        }
    });

    public void Exit()
    {
        onExit?.Invoke();
        Services.Find<IDesktopSettingsMenu>()?.ShowMenu();
    }

    /// <summary>To be called by whoever made this.</summary>
    public void Destroy() => _parentGate.Release();

    private static async Task<string> FindParentSection() => (await AskForParentSection())
        .Replace("{{token}}", Services.Need<IdentityModel>().Token, StringComparison.Ordinal)
        .Replace("{{account_uuid}}", Services.Need<AccountModel>().AccountUuid, StringComparison.Ordinal)
        .Replace("{{appversion}}", Application.Version, StringComparison.Ordinal);

    /// <summary>Only who is signed in hears of the family's own page, and at the start nobody was.</summary>
    private static async Task<string> AskForParentSection()
    {
        try
        {
            var request = new AcResource.EnumerateRequest { Platform = AcResource.Platform.Mobile };
            var reply = await Services.Need<IApi>().RequestProtobuf<AcResource.EnumerateResponse>(
                "account_enumerate", request.ToByteArray(), RequestArgs.For(isAsked: false), isCritical: false);
            return reply.ExternalUrls.ParentSectionUrl;
        }
        catch (ApiException)
        {
            return Services.Need<ApiUrl>().External.ParentSectionUrl;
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
            Services.Need<LogService>().Error(e.Message);
        }
    }));
}
