using App.Utilities;
using Kivo.Api;
using Zerin.Engine;

namespace App.Core.Bootloader;

/// <summary>Servers other than those of the build variant. What is empty stays as it is there.</summary>
public sealed record ServerOverrides
{
    /// <summary>"http://" or "https://".</summary>
    public string Scheme { get; init; } = "";

    public string Domain { get; init; } = "";

    public string OtpDomain { get; init; } = "";

    public string CdnDomain { get; init; } = "";

    public string CdnBranch { get; init; } = "";

    public string CdnVersion { get; init; } = "";

    /// <summary>One server that does everything.</summary>
    public static ServerOverrides At(string scheme, string domain) =>
        new() { Scheme = scheme, Domain = domain, OtpDomain = domain, CdnDomain = domain };

    /// <summary>Whether there are such servers, with lessons. One typing error must not end a game, nor keep every later start from its servers.</summary>
    public async Task<bool> Answer(CancellationToken ct)
    {
        var servers = new BootstrapApi();
        var health = servers.Bootstrap(Scheme, Domain, cdnDomain: CdnDomain, cdnBranch: CdnBranch, cdnVersion: CdnVersion).ResourceMap["health_check"].Url;
        var lessons = servers.GetCatalogResources().AddressableUrl!; // It makes all of them.
        var catalog = $"{lessons.Scheme}{lessons.Domain}/{lessons.ResolveLocalePath()}/{lessons.Version}/{AppInfo.GetBuildTarget()}/catalog.json";
        var answers = await Task.WhenAll(
            Http.Send(new HttpRequest("GET", health) { TimeoutSeconds = 2 }, ct), Http.Send(new HttpRequest("HEAD", catalog) { TimeoutSeconds = 2 }, ct));
        return Array.TrueForAll(answers, static answer => answer.Succeeded);
    }

    /// <summary>What a developer has chosen on this computer.</summary>
    public static ServerOverrides FromPreferences() => new()
    {
        Scheme = Preferences.GetString("scheme"),
        Domain = Preferences.GetString("domain"),
        OtpDomain = Preferences.GetString("otpDomain"),
        CdnDomain = Preferences.GetString("cdnDomain"),
        CdnBranch = Preferences.GetString("cdnBranch"),
        CdnVersion = Preferences.GetString("cdnVersion"),
    };
}
