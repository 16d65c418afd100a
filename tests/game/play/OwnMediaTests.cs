using App.Activities;
using Google.Protobuf;
using Kivo.Rules;
using Newtonsoft.Json.Linq;
using Zerin.Engine;

namespace Kivo.Tests.Play;

/// <summary>
/// What a game loads can be taken out of a catalog by mistake, so the checks of the lessons have to look for it. They know
/// what its content names, and what stands in <see cref="OwnMedia"/>.
/// </summary>
public sealed class OwnMediaTests
{
    private static readonly string Base = AppContext.BaseDirectory;

    /// <summary>What comes from a file, and not from the code as templates do.</summary>
    private static readonly HashSet<string> Files =
    [
        .. Directory.EnumerateFiles(Base, "catalog.json", SearchOption.AllDirectories)
            .SelectMany(static catalog => ((JObject)JObject.Parse(File.ReadAllText(catalog))["assets"]!).Properties().Select(static asset => asset.Name)), // Each catalog has assets.
    ];

    /// <summary>They stay at hand for the next game.</summary>
    private static IEnumerable<string> Effects => OwnMedia.All.Select(static asset => asset.Address).Where(static address => address.StartsWith("sound_", StringComparison.Ordinal));

    public static TheoryData<int> Activities => LeavingTests.Activities;

    [Theory]
    [MemberData(nameof(Activities))]
    public void Whatever_a_game_loads_is_looked_for_by_the_checks_of_the_lessons_and_given_back(int id)
    {
        using var game = new GameHarness();
        game.RunUntilScene("LearningPath_Japan");
        game.Uncover();
        game.RunUntilStill();
        var (before, loaded) = (Assets.Unreleased, new HashSet<string>());
        game.OpenActivity(id);
        var (child, activity) = (new SkilledChild(game), game.Find<Activity>());
        game.RunUntil(
            () =>
            {
                loaded.UnionWith(Assets.Unreleased);
                return !activity.IsAlive || (child.DoSomething() && !activity.IsAlive);
            },
            1000,
            "the way back");
        game.RunUntilScene("LearningPath_Japan");
        game.Uncover();
        game.RunUntilStill();
        var kept = Assets.Unreleased.Intersect(Files).Except(before).Except(Effects).ToArray();
        game.RunUntil(() => !Assets.Unreleased.Intersect(kept).Any(), 10, $"the release of {string.Join(", ", kept)}"); // The path may be saying something.
        var unknown = string.Join(", ", loaded.Intersect(Files).Except(before).Except(NamedBy(id)));
        Assert.True(unknown.Length == 0, $"The game loads {unknown}. Neither its content names that, nor OwnMedia, OwnEffects or OwnPictures in schemas/rules/.");
    }

    private static IEnumerable<string> NamedBy(int id)
    {
        var activity = JObject.Parse(File.ReadAllText(Path.Combine(Base, "pack", "activities", $"{id}.json")));
        var kind = ActivityKinds.Find(TestHome.KindOf(id))!; // The service knows it, too.
        return NamedAssets.Of(JsonParser.Default.Parse($"{activity["content"]}", kind)).Concat(OwnMedia.All).Select(static asset => asset.Address);
    }
}
