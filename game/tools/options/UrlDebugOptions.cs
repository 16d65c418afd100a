using System.ComponentModel;
using App.Core.Bootloader;
using App.Utilities;
using BuildVariant.Scripts;
using BuildVariant.Scripts.Data;
using Kivo.Analytics;
using Kivo.Api;
using Zerin.Engine;
using Zerin.State;

namespace App.DebugMenu;

/// <summary>Sends the game to other servers. The program that starts it may name its own, which win then.</summary>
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

        var stored = ServerOverrides.FromPreferences();
        (Scheme, Domain, OtpDomain) = (Or(stored.Scheme, Scheme), Or(stored.Domain, Domain), Or(stored.OtpDomain, OtpDomain));
        (CDNDomain, CDNBranch, CDNVersion) = (Or(stored.CdnDomain, CDNDomain), Or(stored.CdnBranch, CDNBranch), Or(stored.CdnVersion, CDNVersion));
    }

    [Category("URL Settings")]
    [DisplayName("Used now")]
    public string Address => GlobalContext.Context.Find<BootstrapApi>() is { } used ? used.Scheme + used.Domain : "";

    public string Scheme { get; set; } = "";

    public string Domain { get; set; } = "";

    public string OtpDomain { get; set; } = "";

    public string CDNDomain { get; set; } = "";

    public string CDNBranch { get; set; } = "";

    public string CDNVersion { get; set; } = "";

    [DisplayName("Use these")]
    public void UpdateUrlScheme()
    {
        // One typing error would keep every later start from its servers.
        if (!IsAddress(Scheme + Domain))
        {
            Log.Error($"'{Scheme}{Domain}' is no address of a server; everything stays as it is.");
            return;
        }

        foreach (var (key, value) in ((string, string)[])[("scheme", Scheme), ("domain", Domain), ("otpDomain", OtpDomain), ("cdnDomain", CDNDomain), ("cdnBranch", CDNBranch), ("cdnVersion", CDNVersion)])
        {
            Preferences.SetString(key, value);
        }

        var api = GlobalContext.Need<IApi>();
        var data = GlobalContext.Need<BootstrapApi>().Bootstrap(Scheme, Domain, AppInfo.IsProdBuild(), OtpDomain, CDNDomain, CDNBranch, CDNVersion);
        api.SetApiData(data);
        var analytics = GlobalContext.Need<AnalyticService>();
        analytics.SetApiData(api, data);
        analytics.Start();
        GlobalContext.Need<CrashlyticsService>().SetEnvironment(Domain);
    }

    /// <summary>Begins the name of a development server.</summary>
    public string QatPrefix { get; set; } = "";

    [DisplayName("Production")]
    public void SetProdConfig() => Apply(Production);

    [DisplayName("Staging")]
    public void SetStgConfig() => Apply(BuildVariantSystem.Config.EnvironmentConfig?.Staging);

    [DisplayName("Development")]
    public void SetDevConfig() => Apply(BuildVariantSystem.Config.EnvironmentConfig?.Development, QatPrefix.Length > 0 ? QatPrefix + DevelopmentHosts : null);

    [Category("This computer")]
    [DisplayName("Forget all settings, the login too")]
    public void ClearStoredPreferences()
    {
        Preferences.DeleteAll();
        if (Production is { } usual)
        {
            Take(usual);
        }
    }

    private static EnvironmentConfigData? Production => BuildVariantSystem.Config.EnvironmentConfig?.Production;

    private static string Or(string value, string otherwise) => value.Length > 0 ? value : otherwise;

    private static bool IsAddress(string text) =>
        text.Length == 0 || (Uri.TryCreate(text, UriKind.Absolute, out var address) && address.Scheme is "http" or "https");

    private void Apply(EnvironmentConfigData? servers, string? domain = null)
    {
        if (servers is null)
        {
            Log.Error("This build knows no such servers.");
            return;
        }

        Take(servers);
        Domain = domain ?? Domain;
        UpdateUrlScheme();
    }

    private void Take(EnvironmentConfigData servers)
    {
        (Scheme, Domain) = (servers.Scheme ?? "", servers.Domain ?? "");
        OtpDomain = (Platform.Current.IsDesktop && !string.IsNullOrEmpty(servers.DesktopOptDomain) ? servers.DesktopOptDomain : servers.OtpDomain) ?? "";
        (CDNDomain, CDNBranch, CDNVersion) = (servers.CdnDomain ?? "", servers.CdnBranch ?? "", servers.CdnVersion ?? "");
    }
}
