using App.CoreServices.Webview;
using App.UI.Pages;

namespace App.KillSwitch.Scripts;

/// <summary>Shows where to get a newer version. This one is no longer served, so nothing leads back into the game.</summary>
public sealed class OutOfDateMobile : ServerPage
{
    public const string SceneName = "OutOfDateMobile";

    public required KillSwitchAnalytics Analytics { get; init; }

    protected override string Address => Addresses.KillSwitchUrl;

    protected override WebviewServiceArgs Look => new() { SkipEncoding = false };

    protected override void OnCreate()
    {
        OnParentGatePassed += Analytics.LogUpdateAppButtonInteracted;
        base.OnCreate();
    }
}
