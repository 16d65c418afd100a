namespace Zerin.Engine;

/// <summary>The names that order pictures from back to front. Sprites, texts, skeletons and canvases share them.</summary>
public static class SortingLayers
{
    public const string Default = "Default";

    /// <summary>All names from back to front. The game sets them once.</summary>
    public static IReadOnlyList<string> Names
    {
        get => Game.Current.Single<Table>().Names;
        set
        {
            Game.Current.Single<Table>().Names = value;
            Picture.Rearranged();
        }
    }

    /// <summary>Unknown names count as the default layer.</summary>
    public static int IndexOf(string name)
    {
        var names = Names;
        var standard = 0;
        for (var i = 0; i < names.Count; i++)
        {
            if (names[i] == name)
            {
                return i;
            }

            standard = names[i] == Default ? i : standard;
        }

        return standard;
    }

    private sealed class Table
    {
        public IReadOnlyList<string> Names { get; set; } = [Default];
    }
}
