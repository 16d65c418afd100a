using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;

namespace ContentPack.Stage;

/// <summary>What scripts call the places on the stage, and how large somebody is there.</summary>
internal static partial class StagePlaces
{
    public const float ThingSize = 250;
    public const float SkyHeight = 690;

    /// <summary>So far from the middle nobody is seen any more.</summary>
    public const float Outside = 1500;

    /// <summary>From there it falls into the picture.</summary>
    public const float Sky = 1450;

    private const float HighestTop = 1050;
    private const float BesideFriend = 250;
    private const float MostBetween = 290;
    private const float RowWidth = 1100;

    private static readonly Dictionary<string, float> Places = new()
    {
        // Friends stand there, and all between them is free.
        ["far-left"] = -680,
        ["left"] = -430,
        ["half-left"] = -290,
        ["middle"] = 0,
        ["half-right"] = 290,
        ["right"] = 430,
        ["far-right"] = 680,
        // Beside a friend at the far end.
        ["inner-left"] = -465,
        ["inner-right"] = 480,
    };

    private static readonly Dictionary<string, float> Sizes = new()
    {
        ["tiny"] = 0.45f,
        ["small"] = 0.72f,
        ["big"] = 1.5f,
        ["huge"] = 2.2f,
        // A whole train, low and wide.
        ["long"] = 4,
    };

    // Beside the friends, who are large. All else has the size that a script gives it.
    private static readonly Dictionary<string, float> Statures = new()
    {
        ["elephant"] = 1.4f,
        ["black-elephant"] = 1.4f,
        ["whale"] = 1.35f,
        ["sauropod"] = 1.3f,
        ["hippopotamus"] = 1.45f,
        ["bus"] = 1.35f,
        ["volcano"] = 1.3f,
        ["big-bike"] = 1.3f,
        ["zebra"] = 1.1f,
        ["mouse"] = 0.8f,
    };

    public static bool IsKnown(string word) => Places.ContainsKey(word) || Row().IsMatch(word) || Sizes.ContainsKey(word) || word is "high" or "low";

    /// <summary>The words that lead to somebody else's place.</summary>
    public static bool IsWay(string word) => word is "to" or "over" or "on" or "in";

    public static float? SizeOf(IEnumerable<string> words) =>
        words.Where(Sizes.ContainsKey).Select(static word => (float?)Sizes[word]).LastOrDefault();

    /// <summary>In pixels of the stage: an elephant is larger than a mouse, however large a script calls both.</summary>
    public static float SizeOf(string thing, float size) => size * ThingSize * Statures.GetValueOrDefault(thing, 1);

    /// <summary>What each has that stands in a row; null for all others.</summary>
    public static float? RoomIn(IEnumerable<string> words)
    {
        var row = words.Select(static word => Row().Match(word)).FirstOrDefault(static row => row.Success);
        return row is null ? null : RoomOf(row);
    }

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

            place.X = Row().Match(word) is { Success: true } row ? PlaceInRow(row) : Places.GetValueOrDefault(word, place.X);
            place.Y = word == "high" ? SkyHeight : word == "low" ? ground : place.Y;
        }

        return place;
    }

    /// <summary>However large it is, all of it is to be seen, also while it flies.</summary>
    public static Vector2 BelowEdge(Vector2 place, StageActor actor) => place with { Y = MathF.Min(place.Y, HighestTop - actor.Height) };

    /// <summary>Where nobody stands yet.</summary>
    public static float FindFree(IReadOnlyList<StageActor> others)
    {
        string[] places = ["middle", "left", "right", "far-left", "far-right"];
        return places.Select(static place => Places[place]).FirstOrDefault(x => !others.Any(other => !other.IsGone && MathF.Abs(other.Place.X - x) < 150));
    }

    private static float PlaceInRow(Match row) => (Number(row, 1) - ((Number(row, 2) + 1) / 2f)) * RoomOf(row);

    private static float RoomOf(Match row) => MathF.Min(MostBetween, RowWidth / Number(row, 2));

    private static int Number(Match row, int group) => int.Parse(row.Groups[group].ValueSpan, CultureInfo.InvariantCulture);

    private static Vector2 Near(string way, StageActor other) => way switch
    {
        "over" => other.Place + new Vector2(0, other.Height + 30),
        "in" => other.Place + new Vector2(0, other.Height * 0.34f),
        "on" => other.Place + new Vector2(0, other.Height * (other.Look?.Top.Value ?? 0.86f)),
        // On the side where there is more room.
        _ => other.Place + new Vector2((other.Place.X > 0 ? -1 : 1) * (other.IsFriend ? BesideFriend : other.Height * 0.85f), 0),
    };

    // The second of four things beside each other is at 2/4.
    [GeneratedRegex("^([1-9])/([1-9])$")]
    private static partial Regex Row();
}
