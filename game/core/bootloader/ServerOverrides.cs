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
