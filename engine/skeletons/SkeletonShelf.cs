namespace Zerin.Engine;

/// <summary>The figures of the catalogs, figure_NAME_atlas and figure_NAME_skeleton. Each is read once.</summary>
public static class SkeletonShelf
{
    private static Dictionary<string, Task<SkeletonData>> Own => Game.Current.Single<Dictionary<string, Task<SkeletonData>>>();

    public static SkeletonData? Find(string name) => Own.GetValueOrDefault(name) is { IsCompletedSuccessfully: true } read ? read.GetAwaiter().GetResult() : null;

    public static Task<SkeletonData> Load(string name)
    {
        if (!Own.TryGetValue(name, out var read) || read.IsFaulted || read.IsCanceled)
        {
            Own[name] = read = Read(name);
        }

        return read;
    }

    private static async Task<SkeletonData> Read(string name)
    {
        var (atlas, skeleton) = (Assets.Load<TextAsset>($"figure_{name}_atlas"), Assets.Load<TextAsset>($"figure_{name}_skeleton"));
        try
        {
            var (pictures, bones) = ((await atlas)?.Text ?? "", (await skeleton)?.Text ?? "");
            return await Background.Run(() => SkeletonData.Build(name, pictures, new Dictionary<string, Texture>(), bones), CancellationToken.None);
        }
        finally
        {
            atlas.Release();
            skeleton.Release();
        }
    }
}
