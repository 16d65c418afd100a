using Zerin.AssetManagement;
using Zerin.Engine;

namespace App.WordAssets.Scripts;

/// <summary>The picture, the voice and the video of one word. An empty address means that the word has none.</summary>
public class WordAsset(string? image, string? audio, string? video) : IDisposable
{
    // Counts up with each Unload, so that a load knows whether it is still wanted.
    private int _unloads;

    public string? PathImage { get; set; } = image;
    public string? PathAudio { get; set; } = audio;
    public string? PathVideo { get; set; } = video;
    public AssetHandle<Sprite> Sprite { get; private set; }
    public AssetHandle<AudioClip> Audio { get; private set; }
    public AssetHandle<VideoClip> Video { get; private set; }

    /// <summary>Whether a load has ended, also one that missed something.</summary>
    public bool IsLoaded { get; private set; }

    public bool LoadFailed { get; private set; }

    public async Task Load()
    {
        Unload();
        var unloads = _unloads;
        var loads = await Task.WhenAll(
            Get<Sprite>(PathImage, unloads, handle => Sprite = handle),
            Get<AudioClip>(PathAudio, unloads, handle => Audio = handle),
            Get<VideoClip>(PathVideo, unloads, handle => Video = handle));
        LoadFailed |= loads.Contains(false);
        IsLoaded = unloads == _unloads;
    }

    public void Unload()
    {
        _unloads++;
        Sprite.Release();
        Audio.Release();
        Video.Release();
        IsLoaded = false;
    }

    public void Dispose()
    {
        Unload();
        GC.SuppressFinalize(this);
    }

    public override string ToString() =>
        "WordAsset load state: \n" +
        $"  Sprite: {Sprite.Succeeded} '{PathImage}'\n" +
        $"  Audio: {Audio.Succeeded} '{PathAudio}'\n" +
        $"  Video: {Video.Succeeded} '{PathVideo}'";

    private async Task<bool> Get<T>(string? address, int unloads, Action<AssetHandle<T>> keep) where T : class
    {
        if (string.IsNullOrEmpty(address))
        {
            return true;
        }

        var handle = await AddressableHelpers.GetAssetByAddress<T>(address);
        if (unloads != _unloads)
        {
            handle.Release(); // The game has left meanwhile.
            return true;
        }

        keep(handle);
        return handle.IsValid;
    }
}
