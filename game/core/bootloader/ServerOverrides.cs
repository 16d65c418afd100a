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

    /// <summary>Whether there is such a server. One typing error must not end a game, nor keep every later start from its servers.</summary>
    public async Task<bool> Answer(CancellationToken ct)
    {
        var address = new BootstrapApi().Bootstrap(Scheme, Domain).ResourceMap["health_check"].Url;
        return (await Http.Send(new HttpRequest("GET", address) { TimeoutSeconds = 2 }, ct)).Succeeded;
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
