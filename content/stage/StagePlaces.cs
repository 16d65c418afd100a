using System.Numerics;

namespace ContentPack.Stage;

/// <summary>What scripts call the places on the stage, and how large somebody is there.</summary>
internal static class StagePlaces
{
    public const float ThingSize = 250;
    public const float SkyHeight = 690;

    /// <summary>So far from the middle nobody is seen any more.</summary>
    public const float Outside = 1500;

    private const float BesideFriend = 250;

    private static readonly Dictionary<string, float> Places = new()
    {
        ["far-left"] = -570,
        ["left"] = -400,
        ["half-left"] = -235,
        ["middle"] = 0,
        ["half-right"] = 235,
        ["right"] = 400,
        ["far-right"] = 570,
        // Out of the way, while something long is counted.
        ["outer-left"] = -745,
        ["outer-right"] = 745,
        // Between them and the middle there is room, also beside four friends.
        ["inner-left"] = -318,
        ["inner-right"] = 308,
        // Four things beside each other.
        ["first"] = -450,
        ["second"] = -150,
        ["third"] = 150,
        ["fourth"] = 450,
    };

    private static readonly Dictionary<string, float> Sizes = new()
    {
        ["tiny"] = 0.45f,
        ["small"] = 0.72f,
        ["big"] = 1.5f,
        ["huge"] = 2.2f,
    };

    public static bool IsKnown(string word) => Places.ContainsKey(word) || Sizes.ContainsKey(word) || word is "high" or "low";

    /// <summary>The words that lead to somebody else's place.</summary>
    public static bool IsWay(string word) => word is "to" or "over" or "on" or "in";

    public static float? SizeOf(IEnumerable<string> words) =>
        words.Where(Sizes.ContainsKey).Select(static word => (float?)Sizes[word]).LastOrDefault();

    /// <summary>The place that the words name; what they leave open stays as it was.</summary>
    public static Vector2 Find(IReadOnlyList<string> words, Vector2 place, float ground, Func<string, StageActor> find)
    {
        for (var i = 0; i < words.Count; i++)
        {
            var word = words[i];
            if (IsWay(word) && i + 1 < words.Count)
            {
                place = Near(word, find(words[++i]));
                continue;
            }

            place.X = Places.GetValueOrDefault(word, place.X);
            place.Y = word == "high" ? SkyHeight : word == "low" ? ground : place.Y;
        }

        return place;
    }

    /// <summary>Where nobody stands yet.</summary>
    public static float FindFree(IReadOnlyList<StageActor> others) => new[] { "middle", "left", "right", "far-left", "far-right" }.Select(static free => Places[free])
        .FirstOrDefault(free => !others.Any(other => !other.IsGone && MathF.Abs(other.Place.X - free) < 150));

    private static Vector2 Near(string way, StageActor other) => way switch
    {
        "over" => other.Place + new Vector2(0, other.Height + 30),
        "in" => other.Place + new Vector2(0, other.Height * 0.34f),
        "on" => other.Place + new Vector2(0, other.Height * (other.Look?.Top.Value ?? 0.86f)),
        // On the side where there is more room.
        _ => other.Place + new Vector2((other.Place.X > 0 ? -1 : 1) * (other.IsFriend ? BesideFriend : other.Height * 0.85f), 0),
    };
}
