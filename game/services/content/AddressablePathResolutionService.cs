using Zerin.AssetManagement;
using Zerin.Engine;
using Zerin.State;

namespace App.CoreServices.KivoAddressables;

/// <summary>
/// Makes the catalogs of the content delivery available: the main one at the start, and each activity's while it is
/// played. Activities that share a catalog share its download, and the last one to leave takes it down.
/// </summary>
public class AddressablePathResolutionService : IOnReleaseBind
{
    // No child waits longer to hear that nothing can be had.
    private const int PatienceSeconds = 4;

    private readonly string _buildTarget;
    private readonly Dictionary<string, CatalogReference> _activityCatalogs = [];

    public AddressablePathResolutionService(CatalogData data, string buildTarget)
    {
        _buildTarget = buildTarget;
        SetConfig(data.AddressableUrl);
        SetConfig(data.AddressableUrlArt);
        SetConfig(data.AddressableUrlPbn);
        SetConfig(data.AddressableUrlPuzzle);
    }

    public event Action? MainCatalogLoaded;

    /// <summary>Whether the first download has ended, well or not.</summary>
    public bool DownloadedAllCatalogs { get; set; }

    /// <summary>False after a first download that failed: then there is nothing to play with.</summary>
    public bool HasMainCatalog => _activityCatalogs.GetValueOrDefault(AddressableUrl.Url)?.ResourceLocator is not null;

    /// <summary>Whether files can be had at this moment. The folder or the stick with all of them may be gone.</summary>
    public static async Task<bool> HasFiles(CancellationToken ct)
    {
        var answer = await Http.Send(new HttpRequest("HEAD", AddressableUrl.Url) { TimeoutSeconds = PatienceSeconds }, ct);
        ct.ThrowIfCancellationRequested();
        return answer.Succeeded;
    }

    /// <summary>Begins the first download. <see cref="DownloadedAllCatalogs"/> tells of its end.</summary>
    public void DownloadCatalogs() => Loop.Forget(DownloadMainCatalog());

    /// <summary>Ends when the catalog's addresses can be loaded. Each call needs its <see cref="UnloadActivityCatalog"/>.</summary>
    public async Task DownloadActivityCatalog(string? catalogPath)
    {
        if (ConvertCatalogPathToAddressableURL(catalogPath) is { } url)
        {
            await Hold(url).Download;
        }
    }

    public void UnloadActivityCatalog(string? catalogPath)
    {
        if (ConvertCatalogPathToAddressableURL(catalogPath) is { } url &&
            _activityCatalogs.TryGetValue(url, out var reference) &&
            (reference.ReferenceCount > 1 || url != AddressableUrl.Url))
        {
            reference.ReferenceCount--;
            DropIfUnused(url, reference);
        }
    }

    /// <summary>A restart downloads the catalogs anew, those of another language perhaps.</summary>
    public void OnReleaseBind(Context context)
    {
        foreach (var (url, reference) in _activityCatalogs.ToArray())
        {
            reference.ReferenceCount = 0;
            DropIfUnused(url, reference);
        }
    }

    private static string SanitizeScheme(string scheme) => scheme.Split(':')[0];

    private void SetConfig(CatalogResource? resource)
    {
        switch (resource?.Name)
        {
            case CatalogResource.NameKivoEngineContent:
                Configure(AddressableUrl.SetConfig, resource, resource.ResolveLocalePath());
                break;
            case CatalogResource.NameEngineActivityContentArt:
                Configure(AddressableUrlArt.SetConfig, resource, resource.ResolveSharedPath());
                break;
            case CatalogResource.NameEngineActivityContentPbn:
                Configure(AddressableUrlPBN.SetConfig, resource, resource.ResolveSharedPath());
                break;
            case CatalogResource.NameEngineActivityContentPuzzle:
                Configure(AddressableUrlPuzzle.SetConfig, resource, resource.ResolveSharedPath());
                break;
        }
    }

    private void Configure(Action<string, string, string, string, string> setConfig, CatalogResource resource, string path) =>
        setConfig(SanitizeScheme(resource.Scheme), resource.Domain, path, resource.Version, _buildTarget);

    private async Task DownloadMainCatalog()
    {
        await Hold(AddressableUrl.Url).Download;
        MainCatalogLoaded?.Invoke();
        DownloadedAllCatalogs = true;
    }

    private CatalogReference Hold(string url)
    {
        if (!_activityCatalogs.TryGetValue(url, out var reference))
        {
            reference = new CatalogReference { HasEnded = true };
            _activityCatalogs.Add(url, reference);
        }

        // Also tries a catalog again that could not be had before.
        if (reference is { HasEnded: true, ResourceLocator: null })
        {
            reference.HasEnded = false;
            reference.Download = DownloadAddressableCatalog(url, reference);
        }

        reference.ReferenceCount++;
        return reference;
    }

    private async Task DownloadAddressableCatalog(string addressableURL, CatalogReference reference)
    {
        var head = Http.Send(new HttpRequest("HEAD", addressableURL), CancellationToken.None);
        var catalog = await Assets.LoadCatalog(addressableURL, CancellationToken.None);
        if (await head is { Outcome: HttpOutcome.HttpError } answer)
        {
            Log.Error($"addressable catalog http error: {answer.Error}\nurl: {addressableURL}");
        }

        if (catalog is not null)
        {
            Assets.Add(catalog);
            reference.ResourceLocator = catalog;
        }

        reference.HasEnded = true;
        DropIfUnused(addressableURL, reference);
    }

    // Whoever left during the download leaves a count of zero behind.
    private void DropIfUnused(string url, CatalogReference reference)
    {
        if (reference.ReferenceCount > 0 || !reference.HasEnded)
        {
            return;
        }

        _activityCatalogs.Remove(url);
        if (reference.ResourceLocator is { } catalog)
        {
            Assets.Remove(catalog);
        }
    }

    private string? ConvertCatalogPathToAddressableURL(string? catalogPath)
    {
        if (string.IsNullOrEmpty(catalogPath))
        {
            Log.Warning("ConvertCatalogPathToFullPath: invalid catalog path");
            return null;
        }

        var path = catalogPath
            .Replace("{{platform}}", _buildTarget, StringComparison.Ordinal)
            .Replace("{{version}}", AddressableUrl.Version, StringComparison.Ordinal);
        return $"{AddressableUrl.Scheme}://{AddressableUrl.Host}{path}";
    }

    private sealed class CatalogReference
    {
        public int ReferenceCount { get; set; }
        public Task Download { get; set; } = Task.CompletedTask;
        public bool HasEnded { get; set; }

        /// <summary>Null when the download failed; its addresses then fail to load.</summary>
        public Catalog? ResourceLocator { get; set; }
    }
}
