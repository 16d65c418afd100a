namespace Zerin.Engine;

/// <summary>The figures of the catalogs, figure_NAME_atlas and figure_NAME_skeleton. Each is read once.</summary>
public static class SkeletonShelf
{
    private static Dictionary<string, SkeletonData> Own => Game.Current.Single<Dictionary<string, SkeletonData>>();

    public static SkeletonData? Find(string name) => Own.GetValueOrDefault(name);

    public static async Task<SkeletonData> Load(string name)
    {
        if (Own.TryGetValue(name, out var known))
        {
            return known;
        }

        var (atlas, skeleton) = (Assets.Load<TextAsset>($"figure_{name}_atlas"), Assets.Load<TextAsset>($"figure_{name}_skeleton"));
        try
        {
            var (pictures, bones) = ((await atlas)?.Text ?? "", (await skeleton)?.Text ?? "");
            return Own[name] = SkeletonData.Build(name, pictures, new Dictionary<string, Texture>(), bones);
        }
        finally
        {
            atlas.Release();
            skeleton.Release();
        }
    }
}
