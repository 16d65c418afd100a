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

    /// <summary>The same figure with other pictures, such as one that was painted. It belongs to the caller alone.</summary>
    public static async Task<SkeletonData> Load(string name, string pictures)
    {
        var bones = await ReadText(BonesOf(name));
        return await Background.Run(() => SkeletonData.Build(name, pictures, new Dictionary<string, Texture>(), bones), CancellationToken.None);
    }

    internal static string AtlasOf(string name) => $"figure_{name}_atlas";

    internal static string BonesOf(string name) => $"figure_{name}_skeleton";

    private static async Task<SkeletonData> Read(string name) => await Load(name, await ReadText(AtlasOf(name)));

    private static async Task<string> ReadText(string address)
    {
        var text = Assets.Load<TextAsset>(address);
        try
        {
            return (await text)?.Text ?? "";
        }
        finally
        {
            text.Release();
        }
    }
}
