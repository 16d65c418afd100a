using System.Text.Json.Nodes;

namespace ContentPack.Pets;

/// <summary>
/// How a pet stands in each mood, and the ways from one to another. Only the bones of moods are moved, so that whatever the
/// pet does meanwhile goes with every mood.
/// </summary>
public static class PetMoods
{
    private const float LoopSeconds = 2.4f;
    private const float WaySeconds = 0.45f;

    private static readonly Dictionary<string, Pose> Poses = new()
    {
        ["happy"] = new(HeadTurn: 0, HeadDown: 0, EarsOut: 0, Tail: 2, Wag: 12, Eyes: 1, Mouth: "mouth"),
        ["neut"] = new(HeadTurn: 0, HeadDown: 0, EarsOut: 4, Tail: 0, Wag: 4, Eyes: 1, Mouth: "shut"),
        ["meh"] = new(HeadTurn: 4, HeadDown: 3, EarsOut: 11, Tail: -8, Wag: 1, Eyes: 0.82f, Mouth: "flat"),
        ["sad"] = new(HeadTurn: 7, HeadDown: 12, EarsOut: 22, Tail: -20, Wag: 0, Eyes: 0.75f, Mouth: "sad"),
        ["idleStand"] = new(HeadTurn: 0, HeadDown: 0, EarsOut: 0, Tail: 0, Wag: 6, Eyes: 1, Mouth: "mouth"),
    };

    private static readonly (string From, string To)[] Ways =
    [
        ("happy", "neut"), ("neut", "happy"), ("neut", "meh"), ("neut", "sad"), ("meh", "neut"), ("meh", "sad"), ("sad", "meh"), ("sad", "neut"),
    ];

    public static IEnumerable<(string Name, JsonObject Animation)> Write() =>
    [
        .. Poses.Select(static mood => (mood.Key, WriteLoop(mood.Value))),
        .. Ways.Select(static way => ($"{way.From}To{char.ToUpperInvariant(way.To[0])}{way.To[1..]}", WriteWay(Poses[way.From], Poses[way.To]))),
    ];

    /// <summary>Alive by itself, too: it breathes, blinks and wags, and ends as it began.</summary>
    private static JsonObject WriteLoop(Pose pose) => new()
    {
        ["seconds"] = LoopSeconds,
        ["bones"] = new JsonObject
        {
            ["body"] = new JsonObject { ["scale"] = Keys((0, [1, 1]), (1.2f, [1.015f, 1.03f]), (LoopSeconds, [1, 1])) },
            ["neck"] = new JsonObject
            {
                ["turn"] = Keys((0, [pose.HeadTurn])),
                ["move"] = Keys((0, [0, -pose.HeadDown]), (1.2f, [0, 4 - pose.HeadDown]), (LoopSeconds, [0, -pose.HeadDown])),
            },
            ["ear-left-mood"] = new JsonObject { ["turn"] = Keys((0, [pose.EarsOut])) },
            ["ear-right-mood"] = new JsonObject { ["turn"] = Keys((0, [-pose.EarsOut])) },
            ["eyes-mood"] = new JsonObject { ["scale"] = Keys((0, [1, pose.Eyes])) },
            ["tail-mood"] = new JsonObject
            {
                ["turn"] = Keys([.. Enumerable.Range(0, 9).Select(beat => (beat * LoopSeconds / 8, new[] { pose.Tail + (beat % 2 * pose.Wag) }))]),
            },
        },
        ["slots"] = new JsonObject
        {
            ["eyes"] = Pictures((0, "eyes"), (1.8f, "shut"), (1.92f, "eyes")),
            ["mouth"] = Pictures((0, pose.Mouth)),
            ["brows"] = Pictures((0, pose.Mouth == "sad" ? "sad" : null)),
        },
    };

    private static JsonObject WriteWay(Pose from, Pose to) => new()
    {
        ["seconds"] = WaySeconds,
        ["bones"] = new JsonObject
        {
            ["neck"] = new JsonObject
            {
                ["turn"] = Keys((0, [from.HeadTurn]), (WaySeconds, [to.HeadTurn])),
                ["move"] = Keys((0, [0, -from.HeadDown]), (WaySeconds, [0, -to.HeadDown])),
            },
            ["ear-left-mood"] = new JsonObject { ["turn"] = Keys((0, [from.EarsOut]), (WaySeconds, [to.EarsOut])) },
            ["ear-right-mood"] = new JsonObject { ["turn"] = Keys((0, [-from.EarsOut]), (WaySeconds, [-to.EarsOut])) },
            ["eyes-mood"] = new JsonObject { ["scale"] = Keys((0, [1, from.Eyes]), (WaySeconds, [1, to.Eyes])) },
            ["tail-mood"] = new JsonObject { ["turn"] = Keys((0, [from.Tail]), (WaySeconds, [to.Tail])) },
        },
        ["slots"] = new JsonObject
        {
            ["mouth"] = Pictures((0, from.Mouth), (WaySeconds / 2, to.Mouth)),
            ["brows"] = Pictures((0, from.Mouth == "sad" ? "sad" : null), (WaySeconds / 2, to.Mouth == "sad" ? "sad" : null)),
        },
    };

    private static JsonArray Keys(params (float At, float[] Value)[] keys) =>
        new([.. keys.Select(static key => new JsonArray([key.At, .. key.Value.Select(static value => (JsonNode)value)]))]);

    private static JsonObject Pictures(params (float At, string? Name)[] keys) =>
        new() { ["picture"] = new JsonArray([.. keys.Select(static key => new JsonArray(key.At, key.Name))]) };

    /// <param name="EarsOut">Degrees.</param>
    /// <param name="Wag">Degrees to which the tail swings from its place.</param>
    /// <param name="Eyes">Share of their height.</param>
    private sealed record Pose(float HeadTurn, float HeadDown, float EarsOut, float Tail, float Wag, float Eyes, string Mouth);
}
