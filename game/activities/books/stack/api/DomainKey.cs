namespace Zerin.ApiServices.V1.Core;

/// <summary>What services call the addresses that most of them name.</summary>
public static class DomainKey
{
    public const string SiteRootUrl = "site_root_url";
    public const string CdnRootUrl = "cdn_root_url";
    public const string RealCdnRootUrl = "real_cdn_root_url";
    public const string CdnContentRootUrl = "cdn_content_root_url";
    public const string UserArtRootUrl = "userart_root_url";
    public const string ApiRootUrl = "api_root_url";
    public const string MemberRootUrl = "member_root_url";
}
