using System.ComponentModel;
using App.Core.Bootloader;
using App.CoreServices.Identity;
using BuildVariant.Scripts;
using BuildVariant.Scripts.Data;
using Kivo.Api;
using Zerin.Engine;
using Zerin.State;

namespace App.DebugMenu;

/// <summary>Sends the game to other servers, as long as they answer.</summary>
[DisplayName("Servers")]
public sealed class UrlDebugOptions
{
    private const string DevelopmentHosts = ".invalid";

    public UrlDebugOptions()
    {
        if (Production is { } usual)
        {
            Take(usual);
        }

        // Whoever empties a field wants the usual: the next press of "Use these" must not find something else there.
        (Scheme, Domain) = (Preferences.GetString("scheme", Scheme), Preferences.GetString("domain", Domain));
        (OtpDomain, OtpRedirect) = (Preferences.GetString("otpDomain", OtpDomain), Preferences.GetString("otpRedirect", OtpRedirect));
        (CDNDomain, CDNBranch, CDNVersion) =
            (Preferences.GetString("cdnDomain", CDNDomain), Preferences.GetString("cdnBranch", CDNBranch), Preferences.GetString("cdnVersion", CDNVersion));
    }

    [Category("URL Settings")]
    [DisplayName("Used now")]
    public string Address => GlobalContext.Context.Find<BootstrapApi>() is { } used ? used.Scheme + used.Domain : "";

    public string Scheme { get; set; } = "";

    public string Domain { get; set; } = "";

    public string OtpDomain { get; set; } = "";

    /// <summary>Kept beside the others; the game has no use for it.</summary>
    public string OtpRedirect { get; set; } = "";

    public string CDNDomain { get; set; } = "";

    public string CDNBranch { get; set; } = "";

    public string CDNVersion { get; set; } = "";

    /// <summary>Nobody there knows this family: the game begins again.</summary>
    [DisplayName("Use these")]
    public async Task UpdateUrlScheme()
    {
        var chosen = new ServerOverrides { Scheme = Scheme, Domain = Domain, CdnDomain = CDNDomain, CdnBranch = CDNBranch, CdnVersion = CDNVersion };
        if (Domain.Length > 0 && !await chosen.Answer(Application.RunToken))
        {
            Log.Error($"No server answers at '{Scheme}{Domain}', or none has lessons at '{Scheme}{CDNDomain}'; everything stays as it is.");
            return;
        }

        Preferences.SetString("scheme", Scheme);
        Preferences.SetString("domain", Domain);
        Preferences.SetString("otpDomain", OtpDomain);
        Preferences.SetString("otpRedirect", OtpRedirect);
        Preferences.SetString("cdnDomain", CDNDomain);
        Preferences.SetString("cdnBranch", CDNBranch);
        Preferences.SetString("cdnVersion", CDNVersion);
        AppFlowActions.AppFlowActions.RestartApp();
    }

    /// <summary>Begins the name of a development server.</summary>
    public string QatPrefix { get; set; } = "";

    [DisplayName("Production")]
    public Task SetProdConfig() => Apply(Production);

    [DisplayName("Staging")]
    public Task SetStgConfig() => Apply(BuildVariantSystem.Config.EnvironmentConfig?.Staging);

    [DisplayName("Development")]
    public Task SetDevConfig() => Apply(BuildVariantSystem.Config.EnvironmentConfig?.Development, QatPrefix.Length > 0 ? QatPrefix + DevelopmentHosts : null);

    [Category("This computer")]
    [DisplayName("Forget all settings, the login too")]
    public void ClearStoredPreferences()
    {
        Preferences.DeleteAll();
        new IdentityModel().Token = ""; // The game that runs keeps its own; the next start signs in anew.
        if (Production is { } usual)
        {
            Take(usual);
        }
    }

    private static EnvironmentConfigData? Production => BuildVariantSystem.Config.EnvironmentConfig?.Production;

    private async Task Apply(EnvironmentConfigData? servers, string? domain = null)
    {
        if (servers is null)
        {
            Log.Error("This build knows no such servers.");
            return;
        }

        Take(servers);
        Domain = domain ?? Domain;
        await UpdateUrlScheme();
    }

    private void Take(EnvironmentConfigData servers)
    {
        (Scheme, Domain) = (servers.Scheme ?? "", servers.Domain ?? "");
        OtpDomain = (Platform.Current.IsDesktop && !string.IsNullOrEmpty(servers.DesktopOptDomain) ? servers.DesktopOptDomain : servers.OtpDomain) ?? "";
        OtpRedirect = servers.OtpRedirect ?? "";
        (CDNDomain, CDNBranch, CDNVersion) = (servers.CdnDomain ?? "", servers.CdnBranch ?? "", servers.CdnVersion ?? "");
    }
}
