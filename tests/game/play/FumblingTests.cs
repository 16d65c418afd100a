using System.Globalization;
using App.Activities;

namespace Kivo.Tests.Play;

/// <summary>
/// Hands that can't be still, and then a child that knows how it goes. Each kind of game meets one pair of hands; forty of
/// them: <c>SEEDS="$(seq -s ' ' 40)" ./test small_hands</c>.
/// </summary>
public sealed class FumblingTests
{
    private const int Deeds = 30;

    /// <summary>One of each kind, but not the one whose film is gone.</summary>
    public static TheoryData<int, int> Games =>
    [
        .. from id in TestHome.Activities.Where(static id => id != 3001).DistinctBy(TestHome.KindOf)
           from seed in (Environment.GetEnvironmentVariable("SEEDS") ?? "1").Split(' ')
           select (id, int.Parse(seed, CultureInfo.InvariantCulture)),
    ];

    [Theory]
    [MemberData(nameof(Games))]
    public void Whatever_small_hands_have_done_to_a_game_it_can_be_finished(int id, int seed)
    {
        using var game = new GameHarness();
        var random = new Random((id * 100) + seed);
        var told = game.OpenActivity(id);
        game.Uncover();
        var (activity, hands, child) = (game.Find<Activity>(), new ImpatientChild(game, random), new SkilledChild(game));
        for (var deed = 0; deed < Deeds && activity.IsAlive; deed++)
        {
            // Between two gestures it sometimes gets on, so that all phases of a game are met.
            if (random.Next(4) > 0 || !child.DoSomething())
            {
                hands.Fumble();
            }

            game.Run(random.NextDouble() * 0.4);
        }

        child.Finish(activity);

        Assert.Contains("complete", told);
        Assert.Empty(game.Errors);
    }
}
