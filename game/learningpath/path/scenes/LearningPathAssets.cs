using App.LearningPath.Path.UI;
using App.LearningPath.Scripts.UI;
using App.Utilities;
using Zerin.Engine;
using Zerin.State;

namespace App.LearningPath.Scripts;

/// <summary>What all places of the path share: bubble, portal, chests, and the pictures of the activities.</summary>
public sealed class LearningPathAssets : Component
{
    public const string ContextName = "LearningPathAssets";

    private readonly Dictionary<string, Task<Sprite?>> _downloads = [];
    private readonly List<AssetHandle<Sprite>> _nodeSprites = [];
    private readonly List<Texture> _textures = [];
    private Task<LpResource.EnumerateResponse>? _resourceEnumerate;

    public required LearningPathBootstrapper Api { get; init; }

    public required ActivityThumbnail Thumbnail { get; init; }

    public required Portal Portal { get; init; }

    public required Prizes Prizes { get; init; }

    public required Invitation Invitation { get; init; }

    /// <summary>The place of an activity that is done, of the next one, and of those to come.</summary>
    public Task<(Sprite? Done, Sprite? Now, Sprite? Locked)> NodeSprites { get; private set; } = null!; // Set when it is created.

    public Sprite? UnlockedNode => _nodeSprites[0].Result;

    public Sprite? LockedNode => _nodeSprites[2].Result;

    /// <summary>Null when there is none.</summary>
    public Task<Sprite?> GetThumbnailById(int id) =>
        Get(paths => paths.ThumbnailUrl.Replace("{{activity_id}}", $"{id}", StringComparison.Ordinal));

    /// <summary>Null when there is none.</summary>
    public Task<Sprite?> GetIconByName(string n) =>
        Get(paths => paths.ActivityTypeIcon.Replace("{{activity_type}}", n.ToLowerInvariant(), StringComparison.Ordinal));

    protected override void OnCreate()
    {
        GlobalContext.AddContext(ContextName, new Context()).Bind(this);
        NodeSprites = LoadNodeSprites();
        _resourceEnumerate = Api.GetResourceEnumerate();
        Loop.Forget(_resourceEnumerate);
    }

    protected override void OnDestroy()
    {
        GlobalContext.GetContext(ContextName).ReleaseBinding<LearningPathAssets>();
        GlobalContext.RemoveContext(ContextName);
        _nodeSprites.ForEach(static sprite => sprite.Release());
        _textures.ForEach(static texture => texture.Dispose());
    }

    private async Task<(Sprite? Done, Sprite? Now, Sprite? Locked)> LoadNodeSprites()
    {
        _nodeSprites.AddRange(new[] { "art_node_done", "art_node_now", "art_node_locked" }.Select(Assets.Load<Sprite>));
        return (await _nodeSprites[0], await _nodeSprites[1], await _nodeSprites[2]);
    }

    private async Task<Sprite?> Get(Func<LpResource.ContentPaths, string> path)
    {
        var resources = await _resourceEnumerate!; // Begun when this was created.
        var url = resources.ApiDomains.CdnRootUrl + path(resources.ContentPaths);
        if (!_downloads.TryGetValue(url, out var download))
        {
            download = _downloads[url] = Download(url);
        }

        return await download;
    }

    private async Task<Sprite?> Download(string url)
    {
        if (await DownloadUtilities.DownloadTexture2d(url) is not { } texture)
        {
            return null;
        }

        if (!IsAlive)
        {
            texture.Dispose();
            return null;
        }

        _textures.Add(texture);
        return Sprite.Create(texture);
    }
}
