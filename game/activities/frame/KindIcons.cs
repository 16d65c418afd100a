/*
 * Keeps the task of each icon rather than its texture, so whoever asks during a download waits for
 * the same one. Release empties the cache, and a later request loads anew.
 */
using App.Utilities;
using Kivo.Api;
using Zerin.Engine;

namespace App.Activities.Frame;

/// <summary>The small signs that say what kind of game a picture stands for, each loaded once.</summary>
public sealed class KindIcons(IApi api, ApiUrl addresses)
{
    private readonly Dictionary<string, Task<Texture?>> _icons = [];
    private Task<string>? _address;

    /// <summary>Null where there is none.</summary>
    public Task<Texture?> Of(string activityType) => _icons.TryGetValue(activityType, out var icon) ? icon : _icons[activityType] = Load(activityType);

    public void Release()
    {
        foreach (var icon in _icons.Values)
        {
            // Waits for the icon before disposing of it, so one still on its way is disposed of
            // too.
            Loop.Forget(Release(icon));
        }

        _icons.Clear();
    }

    private async Task<string> FindAddress() =>
        (await api.RequestProtobuf<LpResource.EnumerateResponse>("learning_path_enumerate", Arguments.Empty)).ContentPaths.ActivityTypeIcon;

    private static async Task Release(Task<Texture?> icon) => (await icon)?.Dispose();

    private async Task<Texture?> Load(string activityType)
    {
        // The address task is stored before it is awaited, so icons loading together share one
        // request. "WORD_TAPPER" goes into the path as "word_tapper".
        var path = (await (_address ??= FindAddress())).Replace("{{activity_type}}", activityType.ToLowerInvariant(), StringComparison.Ordinal);
        return await DownloadUtilities.DownloadTexture2d(addresses.GetCdnUrl(path));
    }
}
