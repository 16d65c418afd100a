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

        var other = ServerOverrides.FromPreferences();
        if (StartOptions.Current.Servers is { } given && !await IsChosen(other))
        {
            other = await given;
        }

        return bootstrapApi.Bootstrap(
            other.Scheme, other.Domain, isProd: false, other.OtpDomain, other.CdnDomain, other.CdnBranch, other.CdnVersion);
    }

    /// <summary>Whether a tester sends the game there, past the servers that it was started with.</summary>
    private static async Task<bool> IsChosen(ServerOverrides servers)
    {
        if (!StartOptions.Current.HasTools || servers.Domain.Length == 0)
        {
            return false;
        }

        var isThere = await servers.Answer(Application.RunToken);
        if (!isThere)
        {
            Log.Warning($"{servers.Domain} doesn't answer, or there are no lessons; the game takes its own servers.");
        }

        return isThere;
    }

    private static string? GetPlatformOtpDomain(EnvironmentConfigData configData) =>
        Platform.Current.IsDesktop && !string.IsNullOrEmpty(configData.DesktopOptDomain) ? configData.DesktopOptDomain : configData.OtpDomain;
}
