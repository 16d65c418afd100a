using System.Numerics;
using Newtonsoft.Json.Linq;

namespace ContentPack.Stage;

/// <summary>Something that a friend wears, holds or sits on. It moves with the part of the body on which it is.</summary>
internal sealed class WornThing(StageLook look, WornThing.Spot spot, double from)
{
    public const string Riding = "ride";

    private const float Upright = -95;

    /// <summary>So much higher is whoever rides, in the figure's own pixels.</summary>
    public const float SaddleHeight = 93;

    // By the figure's own pixels: where on which part, and how large.
    private static readonly Dictionary<string, Spot[]> Spots = new()
    {
        ["head"] = [new("head", new(4, 112), 1.3f)],
        ["eyes"] = [new("head", new(16, 2), 1.2f)],
        ["face"] = [new("head", new(16, -20), 1.3f)],
        ["mouth"] = [new("head", new(20, -52), 0.78f)],
        ["neck"] = [new("head", new(0, -92), 0.95f)],
        // A long one hangs down from there.
        ["throat"] = [new("head", new(4, -146), 1.15f)],
        ["body"] = [new("body", new(0, -34), 1.3f, Width: 1.12f)],
        ["legs"] = [new("body", new(0, -62), 0.9f, Width: 1.45f)],
        ["hips"] = [new("body", new(3, -45), 0.92f, Width: 0.93f)],
        ["feet"] = [new("leg-far", new(6, -62), 0.55f), new("leg-near", new(6, -62), 0.55f)],
        ["foot"] = [new("leg-near", new(30, -66), 1.35f)],
        ["hands"] = [new("arm-far", new(0, -112), 0.5f), new("arm-near", new(0, -112), 0.5f)],
        // That arm is stretched out, and what it holds stands upright in it.
        ["hand"] = [new("arm-far", new(-56, -76), 0.95f, Pose: "hold", Turn: Upright)],
        // In that hand, and its light falls far before it.
        ["beam"] = [new("arm-far", new(-14, -218), 3, Pose: "hold", Turn: Upright)],
        ["line"] = [new("root", new(350, 106), 3.5f, Pose: "hold")],
        ["breath"] = [new("head", new(50, -98), 2)],
        ["string"] = [new("body", new(96, -20), 1.9f)],
        ["arms"] = [new("body", new(26, -30), 1.05f, Pose: "cuddle")],
        ["shell"] = [new("root", new(0, -14), 1.5f)],
        // Wide enough for whoever comes under it, and held beside the face.
        ["shelter"] = [new("root", new(124, 88), 4, Pose: "hold")],
        // As long as its friend is high.
        ["grip"] = [new("root", new(124, 52), 1.9f, Pose: "hold")],
        // It stands on the ground, and what is in it hangs from that hand.
        ["dish"] = [new("root", new(360, 0), 4.06f, Pose: "hold")],
        ["seat"] = [new("root", new(0, -34), 2.1f)],
        // Its wheels stay on the ground.
        ["saddle"] = [new("root", new(36, -SaddleHeight), 2.6f, Pose: Riding)],
        ["cockpit"] = [new("root", new(0, -44), 3.1f)],
    };

    private static readonly Dictionary<string, string> UsualSpots = new()
    {
        ["little-plane"] = "cockpit",
        ["wide-umbrella"] = "shelter",
        ["bike-with-pedals"] = "saddle",
        ["bicycle"] = "saddle",
        ["motorcycle"] = "saddle",
        ["balloon"] = "string",
        ["kite-on-string"] = "line",
        ["hot-mouth"] = "breath",
        ["violin-bow"] = "foot",
        ["flying-kite"] = "line",
        ["long-spoon"] = "grip",
        ["long-noodles-on-chopsticks"] = "dish",
        ["shining-flashlight"] = "beam",
        ["glasses"] = "eyes",
        ["sunglasses"] = "eyes",
        ["scarf"] = "neck",
        ["long-scarf"] = "throat",
        ["coat"] = "body",
        ["t-shirt"] = "body",
        ["dress"] = "body",
        ["jeans"] = "legs",
        ["worn-pants"] = "hips",
        ["shorts"] = "legs",
        ["gloves"] = "hands",
        ["hiking-boot"] = "feet",
        ["worn-shoe"] = "feet",
        ["yellow-sock"] = "feet",
    };

    private double _until = double.PositiveInfinity;

    public string Name => look.Name;

    public StageLook Look => look;

    public double From => from;

    /// <summary>What the body does as long as it is there; null when it is free.</summary>
    public string? Pose => spot.Pose;

    public bool IsHat => spot == Spots["head"][0];

    public bool IsShelter => spot == Spots["shelter"][0];

    private Spot Place => spot;

    public bool IsOnAt(double at) => at < _until;

    public bool IsWhere(WornThing other) => spot == other.Place;

    public bool IsOff => double.IsFinite(_until);

    /// <summary>Where a friend is who rides on it or in it.</summary>
    public static string SeatOf(string vehicle) => UsualSpots.GetValueOrDefault(vehicle, "seat");

    public static bool IsForHead(StageLook look, string? spot) => SpotsOf(look, spot)[0].Bone == "head";

    public static bool IsForEyes(StageLook look) => UsualSpots.GetValueOrDefault(look.Name) == "eyes";

    public static bool IsSpot(string word) => Spots.ContainsKey(word);

    /// <summary>One thing, or two for both hands or feet.</summary>
    public static IEnumerable<WornThing> Of(StageLook look, string? spot, double from) =>
        SpotsOf(look, spot).Select(place => new WornThing(look, place, from));

    public void TakeOff(double at) => _until = Math.Min(_until, at);

    public JObject Write(string friend)
    {
        // Whoever rides looks where it goes: friends look to the right.
        var width = spot.Scale * spot.Width * (spot.Pose == Riding && look.LooksLeft ? -1 : 1);
        var scale = new Track();
        scale.Add(0, null, 0, 0);
        scale.Add(from, null, 0, 0);
        scale.Add(from + 0.3, Zerin.Engine.Ease.BackOut, width, spot.Scale);
        if (IsOff)
        {
            scale.Add(_until, null, width, spot.Scale);
            scale.Add(_until, null, 0, 0);
        }

        var foot = spot.At + Vector2.Transform(new(0, look.Sunk.Value * spot.Scale), Matrix3x2.CreateRotation(spot.Turn * MathF.PI / 180));
        var worn = new JObject
        {
            ["picture"] = look.File,
            ["on"] = new JArray(friend, spot.Bone),
            ["move"] = new JArray { new JArray(0, MathF.Round(foot.X, 1), MathF.Round(foot.Y, 1)) },
            ["scale"] = scale.Keys,
        };
        if (spot.Turn != 0)
        {
            worn["turn"] = new JArray { new JArray(0, spot.Turn) };
        }

        return worn;
    }

    private static Spot[] SpotsOf(StageLook look, string? spot) => Spots[spot ?? UsualSpots.GetValueOrDefault(look.Name, "head")];

    /// <param name="Bone">The part of the body.</param>
    /// <param name="At">Where on it.</param>
    /// <param name="Scale">How large.</param>
    /// <param name="Width">By how much wider than it is drawn: friends are round.</param>
    /// <param name="Pose">A gesture that goes with it.</param>
    /// <param name="Turn">Against that part of the body.</param>
    internal sealed record Spot(string Bone, Vector2 At, float Scale, float Width = 1, string? Pose = null, float Turn = 0);
}
