namespace Kivo.Server.Tests;

public class TicketTests
{
    [Theory]
    [InlineData("one launch is paid once", "open 1, start 1 30", 70)]
    [InlineData("a second start of the same launch is free", "open 1, start 1 30, start 1 30", 70)]
    [InlineData("a replay after the end is free", "open 1, start 1 30, end, start 1 30", 70)]
    [InlineData("the next launch is paid", "open 1, start 1 30, end, open 1, start 1 30", 40)]
    [InlineData("another activity is paid", "open 1, start 1 30, open 3, start 3 30", 40)]
    [InlineData("what arrives from another game meanwhile ends no launch", "open 1, start 1 30, start 3 0, start 1 30", 70)]
    [InlineData("a price above the balance takes what is there", "open 3, start 3 900", 0)]
    [InlineData("a price below nothing gives nothing", "open 1, start 1 -50", 100)]
    [InlineData("free play earns nothing, however often it ends", "open 1, start 1 30, end, end", 70)]
    public async Task A_launch_in_the_ticket_town_is_paid_once(string rule, string steps, int balance)
    {
        await using var family = await Family.Start();
        foreach (var step in steps.Split(", "))
        {
            await (step.Split(' ') switch
            {
                ["open", var activity] => family.Open(int.Parse(activity)),
                ["start", var activity, var cost] => family.Launch(int.Parse(activity), int.Parse(cost)),
                _ => (Task)family.End(session: "", stars: 3),
            });
        }

        Assert.Equal($"{rule}: {balance}", $"{rule}: {await family.Tickets()}");
    }

    [Fact]
    public async Task An_end_that_comes_again_is_answered_as_before()
    {
        await using var family = await Family.Start();
        var session = await family.Launch(1, lesson: "farm");
        var first = await family.End(session, stars: 3);
        var again = await family.End(session, stars: 1);
        Assert.Equal(first, again);
        Assert.Equal(108, first.TicketsInfo.TransactionInfo.NewTicketTotal);
        Assert.Equal(108, await family.Tickets());
    }

    /// <summary>On the path ("farm") or in the town ("0"). Its session is opened when the service answers again.</summary>
    [Theory]
    [InlineData("farm", "farm", 100 + 4 + 8)]
    [InlineData("farm", "0", 100 + 4)]
    [InlineData("0", "farm", 100 + 8)]
    [InlineData("0", "0", 100)]
    public async Task A_win_that_has_waited_counts_beside_the_same_game_played_again(string waited, string played, int tickets)
    {
        await using var family = await Family.Start();
        await family.Open(1);
        var session = await family.Launch(1, lesson: played);
        await family.End(await family.Launch(1, lesson: waited), stars: 1);
        await family.End(session, stars: 3);
        Assert.Equal(tickets, await family.Tickets());
        var stars = await family.Call<PsActivity.GetStarsEarnedResponse>(new PsActivity.GetStarsEarnedRequest
        {
            ProfileUuid = family.Child,
            ActivityIds = { 1 },
            LearningEnvironment = played == "0" ? PsActivityTicketing.LearningEnvironment.FreePlay : PsActivityTicketing.LearningEnvironment.LearningPath,
        });
        Assert.Equal(3, stars.StarsEarned[1]);
    }

    [Fact]
    public async Task Only_activities_played_in_the_ticket_town_show_stars_there()
    {
        await using var family = await Family.Start();
        await family.Play("farm", 1, stars: 3);
        await family.Launch(3, cost: 5);
        await family.End(session: "", stars: 0);
        var reply = await family.Call<PsActivity.GetStarsEarnedResponse>(
            new PsActivity.GetStarsEarnedRequest { ProfileUuid = family.Child, ActivityIds = { 1, 2, 3 } });
        Assert.Equal(new KeyValuePair<int, int>(3, 0), Assert.Single(reply.StarsEarned));

        family.Child = (await family.Call<PsProfile.CreateDefaultChildResponse>(new PsProfile.CreateDefaultChildRequest())).ProfileUuid;
        await family.Launch(2);
        await family.End(session: "", stars: 1);
        await family.Launch(6); // The same song, when the house still had it twice.
        await family.End(session: "", stars: 2);
        await family.Launch(6);
        await family.End(session: "", stars: 0); // Takes nothing away.
        reply = await family.Call<PsActivity.GetStarsEarnedResponse>(
            new PsActivity.GetStarsEarnedRequest { ProfileUuid = family.Child, ActivityIds = { 1, 2, 3 } });
        Assert.Equal(new KeyValuePair<int, int>(2, 2), Assert.Single(reply.StarsEarned)); // And nothing of the first child's.
    }

    [Fact]
    public async Task A_game_that_was_closed_gives_its_tickets_back_once()
    {
        await using var family = await Family.Start();
        await family.Open(1);
        await family.Launch(1, cost: 30);
        await family.Restart();
        Assert.Equal(100, await family.Tickets());
        await family.Restart();
        Assert.Equal(100, await family.Tickets());
    }

    [Fact]
    public async Task The_houses_show_a_first_shelf_and_the_worlds_that_the_child_has_reached_whatever_its_sister_has()
    {
        await using var family = await Family.Start();
        await family.Call<PsLesson.SetProgressByLessonSequenceResponse>(
            new PsLesson.SetProgressByLessonSequenceRequest { ProfileUuid = family.Child, LessonSequence = 99 });
        await family.Position();
        var hers = await Shelf();

        family.Child = (await family.Call<PsProfile.CreateDefaultChildResponse>(new PsProfile.CreateDefaultChildRequest())).ProfileUuid;
        await family.Position();
        var his = await Shelf();
        Assert.Equal([1, 2, 3, 4, 5], hers);
        Assert.Equal([1, 2, 3, 4], his);

        var onPath = new PsActivity.GetStarsEarnedRequest
        {
            ProfileUuid = family.Child,
            ActivityIds = { 1, 2, 3 },
            LearningEnvironment = PsActivityTicketing.LearningEnvironment.LearningPath,
        };
        var met = await family.Call<PsActivity.GetStarsEarnedResponse>(onPath);
        Assert.Empty(met.StarsEarned);
        await family.Play("farm", 1, stars: 2);
        met = await family.Call<PsActivity.GetStarsEarnedResponse>(onPath);
        Assert.Equal(new KeyValuePair<int, int>(1, 2), Assert.Single(met.StarsEarned));

        async Task<int[]> Shelf() => [.. (await family.Call<LpActivityArea.EnumerateActivitiesResponse>(
            new LpActivityArea.EnumerateActivitiesRequest { Label = "puzzle_house", Category = "all", Limit = 15 })).Activities.Select(static activity => activity.ActivityId)];
    }
}
