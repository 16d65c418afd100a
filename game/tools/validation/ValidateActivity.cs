using App.CoreServices.KivoAddressables;
using App.Tools.Panel;
using App.Utilities;
using Google.Protobuf;
using Kivo.Rules;
using Zerin.Engine;
using Zerin.State;

namespace App.ActivityValidation.Scripts;

/// <summary>
/// Asks for an activity's content as its game does, and loads everything that it names. What it names says the same list by
/// which the builder of the lessons looks for it, so no kind needs a check of its own.
/// </summary>
public static class ValidateActivity
{
    private const string Thumbnail = "Thumbnail Loads";

    /// <param name="whole">What the run has read already.</param>
    /// <param name="thumbnails">Path of the pictures on the path, with a place for the activity's id.</param>
    public static async Task<ValidationData> ValidateAsync(int cid, string type, int version, WholeAssets whole, string thumbnails, CancellationToken ct)
    {
        var content = await ToolApi.GetContent(type, cid, version).WaitAsync(ct);
        var given = content.Descriptor.FindFieldByName("version")?.Accessor.GetValue(content) is int number and > 0 ? number : version;
        var data = new ValidationData(cid, given);
        if (version > 0 && given != version)
        {
            data.Faults.Add($"there is no version {version}; this is what version {given} has");
        }

        data.Faults.AddRange(ContentRules.FindFaults(content));
        var catalogs = new List<string>();
        try
        {
            await OpenCatalogs(content, catalogs, ct);
            await Task.WhenAll(NamedAssets.Of(content).Select(async asset => data.Count(asset, await FindDamage(asset, whole)))).WaitAsync(ct);
            var picture = new NamedAsset("path", thumbnails.Replace("{{activity_id}}", $"{cid}", StringComparison.Ordinal), AssetSort.Picture);
            var damage = await whole.FindDamage(GlobalContext.Need<ApiUrl>().GetCdnUrl(picture.Address));
            data.Assets.Add((picture, damage));
            data.Count(Thumbnail, damage is null);
            if (damage is not null)
            {
                data.Faults.Add($"it has no picture for the path: {damage}");
            }
        }
        finally
        {
            catalogs.ForEach(GlobalContext.Need<AddressablePathResolutionService>().UnloadActivityCatalog);
        }

        return data;
    }

    /// <summary>It has to be loaded as the game loads it, and to be there to its end.</summary>
    internal static async Task<string?> FindDamage(NamedAsset asset, WholeAssets whole) =>
        asset.Address.StartsWith('/') ? await whole.FindDamage(GlobalContext.Need<ApiUrl>().GetCdnUrl(asset.Address))
        : await CanLoad(asset) ? await whole.FindDamage(asset.Address)
        : "the game can't load it";

    /// <summary>Only what was opened is given back.</summary>
    private static async Task OpenCatalogs(IMessage content, List<string> opened, CancellationToken ct)
    {
        if (content.Descriptor.FindFieldByName("catalog_paths")?.Accessor.GetValue(content) is LpActivityV2.CatalogPaths paths)
        {
            foreach (var path in new[] { paths.Activity, paths.HostVideos, paths.SpineAnimations }.Where(static path => path.Length > 0))
            {
                await GlobalContext.Need<AddressablePathResolutionService>().DownloadActivityCatalog(path).WaitAsync(ct);
                opened.Add(path);
            }
        }
    }

    private static Task<bool> CanLoad(NamedAsset asset) => asset switch
    {
        { Sort: AssetSort.Sound } => CanLoad<AudioClip>(asset.Address),
        { Sort: AssetSort.Film } => CanLoad<VideoClip>(asset.Address),
        { Sort: AssetSort.Text } => CanLoad<TextAsset>(asset.Address),
        _ => CanLoad<Sprite>(asset.Address),
    };

    private static async Task<bool> CanLoad<T>(string address) where T : class
    {
        var handle = Assets.Load<T>(address);
        try
        {
            return await handle is not null;
        }
        finally
        {
            handle.Release();
        }
    }
}
