using App.Audio;
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>The figures that move: read once, they are there for every screen that shows them.</summary>
public static class Figures
{
    public const string Character = "character";
    public const string Chest = "chest";
    public const string Portal = "portal";

    private static Dictionary<string, SkeletonData> Own => Game.Current.Single<Dictionary<string, SkeletonData>>();

    /// <summary>The figure of one of <see cref="Speakers"/>.</summary>
    public static string NameOf(string speaker) => speaker == Speakers.Kivo ? Character : speaker;

    /// <summary>To be awaited before a scene is built that shows one of them. Without names: those of the path.</summary>
    public static async Task Load(params string[] names)
    {
        foreach (var name in names is [] ? [Character, Chest, Portal] : names)
        {
            if (!Own.ContainsKey(name))
            {
                Own[name] = await Read(name);
            }
        }
    }

    public static SkeletonData Of(string name) => Own.TryGetValue(name, out var figure)
        ? figure
        : throw new InvalidOperationException($"The figure '{name}' is not there yet. Await Figures.Load() before the scene is built.");

    private static async Task<SkeletonData> Read(string name)
    {
        var (atlas, skeleton) = (Assets.Load<TextAsset>($"figure_{name}_atlas"), Assets.Load<TextAsset>($"figure_{name}_skeleton"));
        try
        {
            return SkeletonData.Build(name, (await atlas)?.Text ?? "", new Dictionary<string, Texture>(), (await skeleton)?.Text ?? "");
        }
        finally
        {
            atlas.Release();
            skeleton.Release();
        }
    }
}
