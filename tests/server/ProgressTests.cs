/*
 * Checks how a child moves through a small course, and what it is paid on the way, by sending
 * requests to a service and asking for the result. A test begins with Family.Start and then works
 * on the child and the state held by that family. The walks in Ways are scripts: A_child_walks
 * reads them line by line, Do turns an action into a request, and Place tells where the child
 * stands and which past lessons are open. The steps build on one another, so their order matters.
 * Other tests look at tickets, stars, news, the book and the map.
 */
namespace Kivo.Server.Tests;

public class ProgressTests
{
    /// <summary>
    /// An entry is a title and a script whose lines read "action -&gt; place afterwards". The
    /// number behind a lesson is how many of its activities the child has got past, without a gap:
    /// farm 2 played first leaves "farm 0", and farm 1 then leads on to "forest 0", the chest being
    /// claimed already. In an action the number is an activity's id, not its rank, as the kitchen
    /// has 4 before 1.
    /// </summary>
    public static TheoryData<string, string> Ways => new()
    {
        {
            "a whole unit, its portal, and the next level",
            """
            play farm 1 -> farm 1
            play farm 2 -> farm 2
            claim farm -> forest 0
            play forest 3 -> forest 1
            claim forest -> forest 1
            portal level-1 0 -> kitchen 0
            play kitchen 4 -> kitchen 1
            play kitchen 1 -> kitchen 2
            claim kitchen -> kitchen 2
            portal level-1 1 -> town 0
            play town 2 -> town 1
            claim town -> town 1
            portal level-2 0 -> town 1
            """
        },
        {
            "repeated calls move nothing twice",
            """
            play farm 1 -> farm 1
            play farm 1 -> farm 1
            play farm 2 -> farm 2
            claim farm -> forest 0
            claim farm -> forest 0
            portal level-1 0 -> kitchen 0 open forest
            portal level-1 0 -> kitchen 0 open forest
            """
        },
        {
            "activities in any order, the chest first",
            """
            play farm 2 -> farm 0
            claim farm -> farm 0
            play farm 1 -> forest 0
            """
        },
        {
            "a chest that was never claimed is paid by the book",
            """
            play farm 1 -> farm 1
            play farm 2 -> farm 2
            skip -> forest 0 open farm
            book farm -> forest 0
            """
        },
        {
            "skipped activities stay to be played, and the book pays only then",
            """
            skip -> farm 1
            skip -> farm 2
            skip -> forest 0 open farm
            book farm -> forest 0 open farm
            play farm 1 -> forest 0 open farm
            play farm 2 -> forest 0 open farm
            book farm -> forest 0
            """
        },
        {
            "after a jump back the next activity leads on past everything done",
            """
            play farm 1 -> farm 1
            play farm 2 -> farm 2
            claim farm -> forest 0
            go 1 -> farm 0
            play farm 1 -> forest 0
            go 99 -> town 0 open forest kitchen
            """
        },
        {
            "what was played ahead of time in the book is not asked for again, but its chest waits",
            """
            play kitchen 4 -> farm 0
            portal level-1 0 -> kitchen 1 open farm forest
            portal level-1 1 -> town 0 open farm forest kitchen
            """
        },
        {
            "what is unknown changes nothing",
            """
            play 0 1 -> farm 0
            claim nowhere -> farm 0
            portal level-9 0 -> farm 0
            """
        },
    };

    [Theory]
    [MemberData(nameof(Ways))]
    public async Task A_child_walks(string way, string steps)
    {
        await using var family = await Family.Start();
        foreach (var step in steps.Split('\n'))
        {
            // The line "claim farm -> forest 0" gives the action "claim farm" and the place
            // "forest 0". A line without the arrow fails here on the index.
            var (action, expected) = (step.Split(" -> ")[0], step.Split(" -> ")[1]);
            await Do(family, action.Split(' '));
            // Title and action stand on both sides, so they can't cause a difference, but the
            // message then names the step that went wrong.
            Assert.Equal($"{way}: {action} -> {expected}", $"{way}: {action} -> {await Place(family)}");
        }
    }

    /// <summary>
    /// From 100 tickets, the first game with three stars leads to 108, and its repetition with one
    /// star to 112, without the 2 that came on top the first time. The chest adds 3 and makes 115,
    /// although it is claimed twice.
    /// </summary>
    [Fact]
    public async Task Stars_and_tickets_are_paid_by_stars_and_each_chest_once()
    {
        await using var family = await Family.Start();
        await family.Play("farm", 1, stars: 3);
        Assert.Equal(100 + 3 + 3 + 2, await family.Tickets());
        await family.Play("farm", 1, stars: 1);
        Assert.Equal(108 + 3 + 1, await family.Tickets());
        var first = await family.Claim("farm");
        var again = await family.Claim("farm");
        Assert.Equal(115, await family.Tickets());
        Assert.Equal(first, again);

        var page = await family.Call<PsLesson.GetProgressByLessonSequenceResponse>(
            new PsLesson.GetProgressByLessonSequenceRequest { ProfileUuid = family.Child, Level = 1, LessonSequence = 1 });
        // The better result stands: the repetition with one star doesn't lower the three won
        // before.
        Assert.Equal([3, 0], page.LessonProgress.Activities.Select(activity => activity.StarsEarned));
        Assert.Equal(3, page.TotalLessonsCount);
    }

    /// <summary>
    /// The picture counts the worlds through all levels, while the lesson number begins anew in
    /// each level. Farm and forest share the first world, so lesson 2 of level 1 has picture 1; the
    /// kitchen, lesson 3, has picture 2, and the town, lesson 1 of level 2, has picture 3.
    /// </summary>
    [Theory]
    [InlineData(1, 2, 1)]
    [InlineData(1, 3, 2)]
    [InlineData(2, 1, 3)]
    public async Task The_book_has_a_picture_for_each_world_of_the_course(int level, int lesson, int picture)
    {
        await using var family = await Family.Start();
        var page = await family.Call<PsLesson.GetProgressByLessonSequenceResponse>(
            new PsLesson.GetProgressByLessonSequenceRequest { ProfileUuid = family.Child, Level = level, LessonSequence = lesson });
        Assert.Equal(picture, page.LessonProgress.Unit);
    }

    [Fact]
    public async Task Stars_of_a_lesson_that_left_the_pack_count_where_its_game_is_now()
    {
        await using var family = await Family.Start();
        await family.Play("farm", 1, stars: 3);
        var tickets = await family.Tickets();

        // Only the id of the lesson changes. Its activities stay, so the stars won under "farm"
        // have to be found through the game that was played.
        await family.Update("\"id\": \"farm\"", "\"id\": \"farm-1\"");

        Assert.Equal(("farm-1 1", tickets), (await family.Position(), await family.Tickets()));
        var page = await family.Call<PsLesson.GetProgressByLessonSequenceResponse>(
            new PsLesson.GetProgressByLessonSequenceRequest { ProfileUuid = family.Child, Level = 1, LessonSequence = 1 });
        Assert.Equal([3, 0], page.LessonProgress.Activities.Select(activity => activity.StarsEarned));
    }

    [Fact]
    public async Task Whoever_waits_at_a_portal_goes_on_when_its_world_gets_another_lesson()
    {
        await using var family = await Family.Start();
        foreach (var (lesson, activity) in new[] { ("farm", 1), ("farm", 2), ("forest", 3) })
        {
            await family.Play(lesson, activity, stars: 3);
        }

        await family.Claim("farm");
        await family.Claim("forest");
        // The forest's only activity and its chest are done, but the portal wasn't used, so the
        // child stays at the end of the lesson.
        Assert.Equal("forest 1", await family.Position());

        // This must occur literally in the text of the pack. It ends with the brace that closes
        // the forest, so the lake can follow as the next lesson of the same world.
        const string Forest = "\"activities\": [3], \"chest\": { \"tickets\": 2 } }";
        await family.Update(Forest, Forest + ", { \"id\": \"lake\", \"title\": \"At the lake\", \"activities\": [4] }");

        Assert.Equal("lake 0", await family.Position());

        // And is not sent back when that lesson is taken away again.
        await family.Update(Forest, Forest);
        // Replacing the text by itself removes the lake only because an update starts from the
        // unaltered pack, not from the last one. The child then goes on to the next world instead
        // of waiting at "forest 1" again.
        Assert.Equal("kitchen 0", await family.Position());
    }

    [Fact]
    public async Task News_come_after_some_games_and_go_with_the_next_whatever_a_brother_has_finished()
    {
        await using var family = await Family.Start();
        var request = new CoAnnouncement.EnumerateRequest { Limit = 10 };
        await family.Position();
        await family.Play("farm", 1, stars: 3);
        await family.Play("farm", 1, stars: 3);
        Assert.Empty((await family.Call<CoAnnouncement.EnumerateResponse>(request)).Announcements);
        // Games count here, not lessons or stars: farm 1 played twice makes two, and this one
        // without stars is the third, which brings the news. The fourth takes it away.
        await family.Play("farm", 2, stars: 0);
        var news = Assert.Single((await family.Call<CoAnnouncement.EnumerateResponse>(request)).Announcements);
        Assert.Equal(("new-puzzles", "TicketTownMap"), (news.Id, news.Route.Name));
        await family.Play("forest", 3, stars: 0);
        Assert.Empty((await family.Call<CoAnnouncement.EnumerateResponse>(request)).Announcements);

        // The request for news names no child, so the new one is made current and its position
        // asked for first, as was done for the other. Its brother's four games must not count for
        // it.
        family.Child = (await family.Call<PsProfile.CreateDefaultChildResponse>(new PsProfile.CreateDefaultChildRequest())).ProfileUuid;
        await family.Position();
        Assert.Empty((await family.Call<CoAnnouncement.EnumerateResponse>(request)).Announcements);
    }

    [Fact]
    public async Task The_map_gets_every_lesson_it_asks_for_with_chest_and_portal()
    {
        await using var family = await Family.Start();
        var reply = await family.Call<PsLesson.GetProgressResponse>(
            new PsLesson.GetProgressRequest { ProfileUuid = family.Child, LessonIds = { "forest", "farm", "gone", "town" } });
        Assert.Equal(["forest", "farm", "gone", "town"], reply.Lessons.Keys);
        Assert.All(reply.Lessons.Values, lesson => Assert.NotNull(lesson.Nodes.Portal));
        // The forest is the last lesson of a world that another one follows. The town ends the
        // course, and the unknown "gone" still gets an entry with a portal that doesn't exist.
        Assert.Equal([true, false, false, false], reply.Lessons.Values.Select(lesson => lesson.Nodes.Portal.DoesExist));
        Assert.Equal("Lesson 1: On the farm", reply.Lessons["farm"].Title);
        Assert.Equal(["cow", "horse"], reply.Lessons["farm"].VocabWords);
        // Sequence runs through the levels, but Unit starts from 0 in each, unlike the picture in
        // the book, which is 3 for the town.
        Assert.Equal((4, 0, 2), (reply.Lessons["town"].Sequence, reply.Lessons["town"].Unit, reply.Lessons["town"].Level));
    }

    [Fact]
    public async Task The_book_lists_the_open_activities_with_the_highest_limit_there_is()
    {
        await using var family = await Family.Start();
        var reply = await family.Call<PsLesson.GetIncompleteActivitiesResponse>(new PsLesson.GetIncompleteActivitiesRequest
        {
            ProfileUuid = family.Child,
            LessonIds = { "kitchen", "farm" },
            Limit = int.MaxValue,
            Offset = 1,
        });
        // Total counts before paging: kitchen 4, kitchen 1, farm 1 and farm 2. The offset then
        // drops kitchen 4. Offset and limit added as int would overflow here.
        Assert.Equal(4, reply.Pagination.Total);
        Assert.Equal(
            ["kitchen 1", "farm 1", "farm 2"],
            reply.IncompleteActivities.Select(entry => $"{entry.LessonId} {entry.Activity.ActivityId}"));
    }

    /// <summary>
    /// Units of a portal count from 0, lessons for "go" from 1 through the whole course. The book
    /// claims with SkipAdvance, which leaves the child where it stands. An unknown action throws,
    /// because a misspelt one would otherwise pass wherever a walk expects no change.
    /// </summary>
    private static Task Do(Family family, string[] words) => words switch
    {
        ["play", var lesson, var activity] => family.Play(lesson, int.Parse(activity), stars: 2),
        ["claim", var lesson] => family.Claim(lesson),
        ["book", var lesson] => family.Call<PsLesson.EarnPrizeResponse>(
            new PsLesson.EarnPrizeRequest { ProfileUuid = family.Child, LessonId = lesson, SkipAdvance = true }),
        ["skip"] => family.Call<PsActivity.SkipResponse>(new PsActivity.SkipRequest { ProfileUuid = family.Child }),
        ["portal", var path, var unit] => family.Call<PsPath.CompleteUnitResponse>(
            new PsPath.CompleteUnitRequest { ProfileUuid = family.Child, PathId = path, Unit = int.Parse(unit) }),
        ["go", var number] => family.Call<PsLesson.SetProgressByLessonSequenceResponse>(
            new PsLesson.SetProgressByLessonSequenceRequest { ProfileUuid = family.Child, LessonSequence = int.Parse(number) }),
        _ => throw new ArgumentException(string.Join(' ', words)),
    };

    /// <summary>
    /// The position alone would hide lessons that were passed with something left undone, so these
    /// are added, as in "forest 0 open farm". Their order is that of the reply, and the walks rely
    /// on it.
    /// </summary>
    private static async Task<string> Place(Family family)
    {
        var position = await family.Position();
        var open = (await family.Call<PsLesson.GetIncompletePastLessonsResponse>(
            new PsLesson.GetIncompletePastLessonsRequest { ProfileUuid = family.Child })).IncompletePastLessons;
        return open.Count == 0 ? position : $"{position} open {string.Join(' ', open)}";
    }
}
