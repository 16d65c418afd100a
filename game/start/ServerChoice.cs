using App.Core.Bootloader;
using App.Utilities;
using BuildVariant.Scripts;
using BuildVariant.Scripts.Data;
using Kivo.Api;
using Zerin.Engine;

namespace App.Start;

/// <summary>Decides which servers the game talks to.</summary>
internal static class ServerChoice
{
    /// <summary>Release builds use those of their build variant; others can be sent elsewhere.</summary>
    public static async Task<ApiData> FindEndpoints(BootstrapApi bootstrapApi)
    {
        var usual = BuildVariantSystem.Config.EnvironmentConfig?.Production ?? new();
        BootstrapApi.SetDefaultDomains(usual.Domain, usual.CdnDomain, GetPlatformOtpDomain(usual));
        if (AppInfo.IsProdBuild())
        {
            return bootstrapApi.Bootstrap("https://", isProd: true);
        }

        var other = StartOptions.Current.Servers is { } given ? await given : ServerOverrides.FromPreferences();
        return bootstrapApi.Bootstrap(
            other.Scheme, other.Domain, isProd: false, other.OtpDomain, other.CdnDomain, other.CdnBranch, other.CdnVersion);
    }

    private static string? GetPlatformOtpDomain(EnvironmentConfigData configData) =>
        Platform.Current.IsDesktop && !string.IsNullOrEmpty(configData.DesktopOptDomain) ? configData.DesktopOptDomain : configData.OtpDomain;
}
