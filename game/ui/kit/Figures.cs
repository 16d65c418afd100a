using App.UI.Audio;
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>The figures that move: read once, they are there for every screen that shows them.</summary>
public static class Figures
{
    public const string Character = "character";
    public const string Chest = "chest";
    public const string Portal = "portal";

    /// <summary>The figure of one of <see cref="Speakers"/>.</summary>
    public static string NameOf(string speaker) => speaker == Speakers.Kivo ? Character : speaker;

    /// <summary>To be awaited before a scene is built that shows one of them. Without names: those of the path.</summary>
    public static async Task Load(params string[] names)
    {
        foreach (var name in names is [] ? [Character, Chest, Portal] : names)
        {
            await SkeletonShelf.Load(name);
        }
    }

    public static SkeletonData Of(string name) => SkeletonShelf.Find(name) ??
        throw new InvalidOperationException($"The figure '{name}' is not there yet. Await Figures.Load() before the scene is built.");
}
