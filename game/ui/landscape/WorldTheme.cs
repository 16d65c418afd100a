using Zerin.Engine;

namespace App.UI.Landscape;

/// <summary>
/// One row of the table of worlds: all that makes it a place of its own. Colours are given as text, several of them
/// separated by blanks, from top to bottom.
/// </summary>
public sealed class WorldTheme(
    string sky, string haze, string farColour, string hills, string front, IReadOnlyList<PlantKind> plants, string leaves,
    FarShape far = FarShape.Hills, string path = "#FFF1D0 #DDB877", IReadOnlyList<Ornament>? sights = null,
    IReadOnlyList<Ornament>? ornaments = null, Air air = Air.Clear, bool swims = false, bool hasBoat = false,
    bool hasSea = false, string landmark = "")
{
    /// <summary>No world of the path, but the land around it: where the family meets, and the way between the screens.</summary>
    public static WorldTheme Meadow { get; } = new(
        sky: "#74CDF7 #BDE9FC #F3FBEA", haze: "#EAF7F4", farColour: "#9ADFC6", hills: "#A5E3AE #8FD98B #83D06B", front: "#37A35B",
        plants: [PlantKind.RoundTree, PlantKind.RoundTree, PlantKind.Bush], leaves: "#7ED67C #54B965 #9A6862");

    /// <summary>Three colours.</summary>
    public IReadOnlyList<Colour> Sky { get; } = Colours(sky);

    /// <summary>Far things fade into it.</summary>
    public Colour Haze { get; } = Colour.Hex(haze);

    public FarShape Far { get; } = far;
    public Colour FarColour { get; } = Colour.Hex(farColour);

    /// <summary>Of the middle hills, the near hills and the ground.</summary>
    public IReadOnlyList<Colour> Hills { get; } = Colours(hills);

    /// <summary>Of the way and its edge.</summary>
    public IReadOnlyList<Colour> Path { get; } = Colours(path);

    public IReadOnlyList<PlantKind> Plants { get; } = plants;

    /// <summary>Light and shaded leaves, then the trunk; under water the colours of three corals.</summary>
    public IReadOnlyList<Colour> Leaves { get; } = Colours(leaves);

    /// <summary>What a child knows this place by: one of the drawings "landmark-NAME". Without one, the horizon is enough.</summary>
    public string Landmark { get; } = landmark;

    /// <summary>Large sights on the middle hills.</summary>
    public IReadOnlyList<Ornament> Sights { get; } = sights ?? [];

    /// <summary>Things beside the way.</summary>
    public IReadOnlyList<Ornament> Ornaments { get; } = ornaments ?? [];

    /// <summary>The leaves before the path, at the lower edge.</summary>
    public Colour Front { get; } = Colour.Hex(front);

    public Air Air { get; } = air;

    /// <summary>Under water: the character swims, and light falls through the waves.</summary>
    public bool Swims { get; } = swims;

    /// <summary>A stretch of the way leads over water, where the character rows.</summary>
    public bool HasBoat { get; } = hasBoat;

    /// <summary>The middle hills are water: boats sail there, and nothing grows.</summary>
    public bool HasSea { get; } = hasSea;

    private static Colour[] Colours(string text) => [.. text.Split(' ').Select(Colour.Hex)];
}
