/*
 * Builds a SkeletonData from JSON in one pass: bones, then slots, then skins and animations. The
 * order matters, because the text refers to bones and slots by name, and FindBone and FindSlot
 * turn these names into indices of the lists filled so far. The same lists are handed to the
 * result, so a reader serves for one text only.
 */
using System.Numerics;
using System.Text.Json;

namespace Zerin.Engine;

/// <summary>Reads the text of a skeleton.</summary>
internal sealed class SkeletonReader(string name, IReadOnlyDictionary<string, Sprite> pictures)
{
    private readonly List<SkeletonBone> _bones = [];
    private readonly List<SkeletonSlot> _slots = [];

    public SkeletonData Read(string text, float scale)
    {
        try
        {
            using var json = JsonDocument.Parse(text);
            var root = json.RootElement;
            foreach (var bone in root.Items("bones"))
            {
                _bones.Add(ReadBone(bone));
            }

            foreach (var slot in root.Items("slots"))
            {
                _slots.Add(ReadSlot(slot));
            }

            return new SkeletonData(name, scale, _bones, _slots)
            {
                Skins = ReadSkins(root),
                Animations = root.Members("animations").ToDictionary(static item => item.Name, ReadAnimation),
            };
        }
        catch (Exception e) when (e is JsonException or FormatException or InvalidOperationException or IndexOutOfRangeException)
        {
            // Wraps the format errors thrown by the methods below as well, so that their short
            // messages gain the name of the skeleton.
            throw new FormatException($"Skeleton '{name}' can't be read: {e.Message}", e);
        }
    }

    /// <summary>
    /// The bone is not in the list yet while its parent is looked up, so it can't be its own parent
    /// and parents come before children, which SkeletonPose.Settle relies on. A root gets -1.
    /// </summary>
    private SkeletonBone ReadBone(JsonElement bone) => new(
        bone.Text("name") ?? throw new FormatException("a bone has no name"),
        bone.Text("parent") is { } parent ? FindBone(parent) : -1,
        bone.Pair("at"), bone.Number("angle"), bone.Pair("scale", Vector2.One));

    private SkeletonSlot ReadSlot(JsonElement slot)
    {
        var bone = slot.Text("bone") ?? throw new FormatException("a slot has no bone");
        var own = slot.Text("name") ?? bone;
        var colour = slot.Text("colour") is { } text ? Colour.Hex(text) : Colour.White;
        // Without a "picture" the slot shows the one that bears its own name; an explicit null
        // leaves it empty at set-up. The name in turn falls back to that of the bone.
        return new(own, FindBone(bone), slot.TryGetProperty("picture", out var picture) ? picture.GetString() : own, colour);
    }

    private Dictionary<string, Dictionary<(int Slot, string Picture), SkeletonPart>> ReadSkins(JsonElement root)
    {
        // The default skin exists even if the text has none, as a new pose starts with it. One of
        // that name in the text replaces this empty one.
        var skins = new Dictionary<string, Dictionary<(int Slot, string Picture), SkeletonPart>>
        {
            [SkeletonData.DefaultSkin] = [],
        };
        foreach (var skin in root.Members("skins"))
        {
            var parts = new Dictionary<(int Slot, string Picture), SkeletonPart>();
            foreach (var slot in skin.Value.EnumerateObject())
            {
                foreach (var part in slot.Value.EnumerateObject())
                {
                    parts[(FindSlot(slot.Name), part.Name)] = ReadPart(part.Name, part.Value);
                }
            }

            skins[skin.Name] = parts;
        }

        return skins;
    }

    /// <summary>
    /// The region defaults to the name of the picture. If no sprite has that name, the part is kept
    /// with a null sprite and draws nothing.
    /// </summary>
    private SkeletonPart ReadPart(string picture, JsonElement part) => new(
        pictures.GetValueOrDefault(part.Text("region") ?? picture),
        Matrix3x2.CreateScale(part.Pair("scale", Vector2.One)) *
        Matrix3x2.CreateRotation(part.Number("angle") * MathF.PI / 180) *
        Matrix3x2.CreateTranslation(part.Pair("at")));

    private SkeletonAnimation ReadAnimation(JsonProperty item)
    {
        var lines = new List<ITimeline>();
        foreach (var bone in item.Value.Members("bones"))
        {
            var target = FindBone(bone.Name);
            // In a key the value starts at index 1. The rest values of turn, move and scale (0,
            // zero, one) have to match SkeletonPose.BonesToSetup, since bones hold differences
            // from the set-up pose.
            Add("turn", bone, target, 0, 1, static key => key[1].GetSingle(), float.Lerp, static (pose, i, value) => pose.Turns[i] = value);
            Add("move", bone, target, Vector2.Zero, 2, JsonReading.PairOf, Vector2.Lerp, static (pose, i, value) => pose.Moves[i] = value);
            Add("scale", bone, target, Vector2.One, 2, JsonReading.PairOf, Vector2.Lerp, static (pose, i, value) => pose.Scales[i] = value);
        }

        foreach (var slot in item.Value.Members("slots"))
        {
            var target = FindSlot(slot.Name);
            // Slots hold whole values and not differences, so the colour and picture of the set-up
            // serve as rest values.
            Add(
                "colour", slot, target, _slots[target].Colour, 1, static key => Colour.Hex(key[1].GetString() ?? ""), Colour.Mix,
                static (pose, i, value) => pose.Colours[i] = value);
            // Names can't be blended, so the earlier picture stays until the next key is reached:
            // at a share of 0.5 it is still the first one.
            Add(
                "picture", slot, target, _slots[target].Picture, 1, static key => key[1].GetString(),
                static (from, to, share) => share < 1 ? from : to, static (pose, i, value) => pose.Pictures[i] = value);
        }

        var events = item.Value.Items("events").Select(static told => (told[0].GetSingle(), told[1].GetString() ?? "")).ToArray();
        return new(item.Name, item.Value.Number("seconds"), lines, events);

        void Add<T>(
            string kind, JsonProperty owner, int target, T atRest, int size, Func<JsonElement, T> read,
            Func<T, T, float, T> mix, Action<SkeletonPose, int, T> write)
        {
            var keys = owner.Value.Keys(kind, size, read, mix);
            // A kind without keys gets no timeline, so this animation doesn't write that value and
            // leaves it to other tracks.
            if (!keys.IsEmpty)
            {
                lines.Add(new Timeline<T>(target, atRest, keys, write));
            }
        }
    }

    /// <summary>
    /// The first bone of that name wins. FindIndex gives -1 for none, which would otherwise pass
    /// for a root's parent.
    /// </summary>
    private int FindBone(string bone) => _bones.FindIndex(known => known.Name == bone) is >= 0 and var found
        ? found
        : throw new FormatException($"there is no bone '{bone}' before its use");

    private int FindSlot(string slot) => _slots.FindIndex(known => known.Name == slot) is >= 0 and var found
        ? found
        : throw new FormatException($"there is no slot '{slot}'");
}
