/*
 * Holds the addresses from the service's reply and joins paths to them. From flattens the reply
 * into one object, and GetCdnUrl later puts the CDN root before a path by way of UrlCombine. The
 * properties start as empty strings, so a fresh object can be read before a reply has come.
 */
namespace App.Utilities;

/// <summary>The addresses that the account service names at every start.</summary>
public sealed class ApiUrl
{
    public string ApiRootUrl { get; set; } = "";

    /// <summary>Root of all pictures, sounds, videos and books.</summary>
    public string CdnRootUrl { get; set; } = "";

    public string ApiServiceUrl { get; set; } = "";

    public string ParentSectionUrl { get; set; } = "";

    public string TovRootUrl { get; set; } = "";

    public string InternalServiceUrl { get; set; } = "";

    public ExternalUrls External { get; set; } = new();

    /// <summary>What the service doesn't name stays empty.</summary>
    public static ApiUrl From(AcResource.EnumerateResponse reply)
    {
        // A missing section is replaced by a default object, so the copying below can read its
        // members without null checks.
        var domains = reply.ApiDomains ?? new();
        var pages = reply.ExternalUrls ?? new();
        // The download addresses sit one level deeper and may be absent on their own, so they
        // alone fall back to "" here.
        return new ApiUrl
        {
            ApiRootUrl = domains.ApiRootUrl,
            CdnRootUrl = domains.CdnRootUrl,
            ApiServiceUrl = domains.ApiServiceUrl,
            ParentSectionUrl = domains.ParentSectionUrl,
            TovRootUrl = domains.TovRootUrl,
            InternalServiceUrl = domains.InternalServiceUrl,
            External = new ExternalUrls
            {
                ParentSectionUrl = pages.ParentSectionUrl,
                MacDownloadUrl = pages.DownloadAppUrl?.Mac ?? "",
                WindowsDownloadUrl = pages.DownloadAppUrl?.Win ?? "",
                ErrorPageUrl = pages.ErrorPageUrl,
                KillSwitchUrl = pages.KillswitchUrl,
                CustomerSupportUrl = pages.CustomerSupportUrl,
            },
        };
    }

    /// <summary>
    /// While the root is empty, this returns the path without a host.
    /// </summary>
    public string GetCdnUrl(string path) => UrlCombine(CdnRootUrl, path);

    /// <summary>Joins two parts with exactly one "/".</summary>
    public static string UrlCombine(string? url1, string? url2)
    {
        if (string.IsNullOrEmpty(url1))
        {
            // An empty first part adds no slash and trims nothing: "" and "/b" give "/b", and two
            // empty parts give "".
            return url2 ?? "";
        }

        // Slashes of both kinds are trimmed only where the parts meet: "a//" and "\b" give "a/b".
        // An empty second part leaves the first as it is, with any slash at its end.
        return string.IsNullOrEmpty(url2) ? url1 : $"{url1.TrimEnd('/', '\\')}/{url2.TrimStart('/', '\\')}";
    }

    /// <summary>Pages that people see.</summary>
    public sealed class ExternalUrls
    {
        /// <summary>Has placeholders, which the opener fills.</summary>
        public string ParentSectionUrl { get; set; } = "";

        public string MacDownloadUrl { get; set; } = "";

        public string WindowsDownloadUrl { get; set; } = "";

        public string ErrorPageUrl { get; set; } = "";

        public string KillSwitchUrl { get; set; } = "";

        public string CustomerSupportUrl { get; set; } = "";
    }
}
