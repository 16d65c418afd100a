namespace App.CoreServices.KivoAddressables;

/// <summary>One catalog on the content delivery. Branches other than the main one lie in a folder for testers.</summary>
public sealed record CatalogResource(string Name, string Scheme, string Domain, string Branch, string Version, string Locale)
{
    public const string NameKivoEngineContent = "kivo-engine-content";
    public const string NameEngineActivityContentArt = "engine-activity-content-art";
    public const string NameEngineActivityContentPbn = "engine-activity-content-pbn";
    public const string NameEngineActivityContentPuzzle = "engine-activity-content-puzzle";

    private const string MainBranch = "master";

    public string ResolveLocalePath() => Resolve($"content/{Locale}/RemoteBundles");

    public string ResolveSharedPath() => Resolve("content/shared/RemoteBundles");

    private string Resolve(string folder) => Branch == MainBranch ? $"{folder}/{Name}" : $"qat/{folder}/{Name}/{Branch}";
}
