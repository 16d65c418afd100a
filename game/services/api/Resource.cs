/// <summary>The parts of one endpoint's address, joined as they stand.</summary>
public readonly record struct Resource(string Scheme, string Domain, string Path, string Endpoint, string OtpDomain)
{
    public string Url => Scheme + Domain + Path + Endpoint;

    /// <summary>The same endpoint on another server, whose address replaces scheme and domain.</summary>
    public string UrlAt(string? server) => string.IsNullOrEmpty(server) ? Url : server + Path + Endpoint;
}
