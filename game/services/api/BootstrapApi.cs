/*
 * Bootstrap settles each part of the server addresses, then spreads the endpoint table into one
 * flat map and adds two login pages, whose keys end in the build variant. GetCatalogResources
 * builds its catalogs from the same fields, which are empty until Bootstrap has run, so Bootstrap
 * comes first. The default domains belong to the running game rather than to an instance, and have
 * to be set before a Bootstrap that relies on them.
 */
using App.CoreServices.KivoAddressables;
using BuildVariant.Scripts;
using Zerin.Engine;

namespace Kivo.Api;

/// <summary>Turns the names of the servers into the addresses of all endpoints and content catalogs.</summary>
public class BootstrapApi
{
    /// <summary>
    /// Carries its own separator, because Resource joins the parts as they stand; a scheme passed
    /// to Bootstrap needs it too.
    /// </summary>
    public const string DefaultScheme = "https://";
    public const string DefaultCdnBranch = "master";
    public const string DefaultCdnVersion = "1.2";

    private string _otpDomain = "";
    private string _cdnDomain = "";
    private string _cdnBranch = "";
    private string _cdnVersion = "";
    private string _locale = "";

    public static string DefaultDomain => Defaults.Domain;
    public static string DefaultCdnDomain => Defaults.CdnDomain;
    public static string DefaultOtpDomain => Defaults.OtpDomain;

    public string Domain { get; private set; } = "";
    public string Scheme { get; private set; } = "";

    private static DefaultDomains Defaults => Game.Current.Single<DefaultDomains>();

    /// <summary>Mind the order: the login pages come last.</summary>
    public static void SetDefaultDomains(string? domain, string? cdnDomain, string? otpDomain)
    {
        // All three are replaced together, so a null clears the earlier default instead of keeping
        // it.
        Defaults.Domain = domain ?? "";
        Defaults.CdnDomain = cdnDomain ?? "";
        Defaults.OtpDomain = otpDomain ?? "";
    }

    /// <summary>What is missing or empty takes its default.</summary>
    public ApiData Bootstrap(
        string? scheme = null,
        string? domain = null,
        bool isProd = true,
        string? otpDomain = null,
        string? cdnDomain = null,
        string? cdnBranch = null,
        string? cdnVersion = null,
        string? locale = null)
    {
        Scheme = Or(scheme, DefaultScheme);
        Domain = Or(domain, DefaultDomain);
        _otpDomain = Or(otpDomain, DefaultOtpDomain);
        _cdnDomain = Or(cdnDomain, DefaultCdnDomain);
        _cdnBranch = Or(cdnBranch, DefaultCdnBranch);
        _cdnVersion = Or(cdnVersion, DefaultCdnVersion);
        _locale = Or(locale, BuildVariantSystem.Locale);
        // Comes after the assignments, because the resources copy the fields' values. A map handed
        // out earlier keeps its old addresses when Bootstrap runs again.
        return GetApiData();
    }

    public CatalogData GetCatalogResources() => new(
        CatalogNamed(CatalogResource.NameKivoEngineContent),
        CatalogNamed(CatalogResource.NameEngineActivityContentArt),
        CatalogNamed(CatalogResource.NameEngineActivityContentPbn),
        CatalogNamed(CatalogResource.NameEngineActivityContentPuzzle));

    private static string Or(string? value, string fallback) => string.IsNullOrEmpty(value) ? fallback : value;

    private CatalogResource CatalogNamed(string name) => new(name, Scheme, _cdnDomain, _cdnBranch, _cdnVersion, _locale);

    private ApiData GetApiData()
    {
        var resources = new Dictionary<string, Resource>();
        foreach (var (path, endpoints) in Endpoints.ByService)
        {
            foreach (var (key, endpoint) in endpoints)
            {
                // Add throws on a key that is already there, so keys must be unique across all
                // services, not just within one.
                resources.Add(key, new Resource(Scheme, Domain, path, endpoint, ""));
            }
        }

        var variant = BuildVariantSystem.FullVariant;
        resources.Add($"login_mobile_{variant}", LoginPage(BuildVariantSystem.Config.LoginMobileResourcePath));
        resources.Add($"login_standalone_{variant}", LoginPage(BuildVariantSystem.Config.LoginStandaloneResourcePath));
        return new ApiData(resources);
    }

    /// <summary>
    /// _otpDomain goes in as the domain and the endpoint stays empty, so the URL is scheme,
    /// _otpDomain and path; a null path leaves just the first two.
    /// </summary>
    private Resource LoginPage(string? path) => new(Scheme, _otpDomain, path ?? "", "", "");

    private sealed class DefaultDomains
    {
        public string Domain { get; set; } = "";
        public string CdnDomain { get; set; } = "";
        public string OtpDomain { get; set; } = "";
    }
}
