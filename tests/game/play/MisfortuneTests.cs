/*
 * Plays on a family's folder, does harm to its files, disk, clock or service, and in nearly every
 * test starts again to compare what is there with what was there before. Seen carries the child's
 * winnings over the restart; the test with random accidents compares the database files themselves
 * through Belongings. Strike does the harm while the game runs, Settle while it is closed. Where a
 * test starts again, the first home has a block of its own, so that it is closed before the next
 * one opens the same folder.
 */
using System.Globalization;
using System.Net;
using App.Activities.Frame.ScoreScreen;
using App.Activities.Objects;
using App.BackBttn;
using App.CoreServices.DeepLinks;
using Kivo.Server;
using Kivo.Server.Tests;
using Kivo.Tests.Account;
using Kivo.Tests.LearningPath;
using Microsoft.Data.Sqlite;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.Navigation.Items;
using Zerin.State;

namespace Kivo.Tests.Play;

/// <summary>
/// Everything that can happen to a family's computer on a bad afternoon, each while a child plays. Afterwards all that the
/// child has ever seen is there, and what is wrong stood in the window in plain words.
/// </summary>
public sealed class MisfortuneTests : IDisposable
{
    /// <summary>
    /// xUnit makes a new instance for each case, so cases share no files. Dispose comes after the
    /// test body, when the homes and disks declared there are closed.
    /// </summary>
    private readonly string _folder = Directory.CreateTempSubdirectory("misfortune").FullName;

    private string DataFile => Path.Combine(_folder, "service", "family.db");

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>What happens, and what the parents read at the next start.</summary>
    [Theory]
    [InlineData("a hole in the data", "was damaged")]
    [InlineData("the data are nonsense", "was damaged")]
    [InlineData("the data are gone", "was damaged")]
    [InlineData("the computer forgets its name", "")]
    [InlineData("the preferences are cut", "")]
    [InlineData("the clock jumps back", "")]
    [InlineData("the clock jumps ahead", "")]
    [InlineData("strangers call", "")]
    [InlineData("the service is gone at the end", "")]
    [InlineData("the service is gone while the parents look elsewhere", "")]
    [InlineData("the lessons come late", "")]
    [InlineData("a game is broken", "")]
    [InlineData("one child is damaged", "")]
    public void A_child_finds_everything_again(string misfortune, string news)
    {
        Seen seen;
        using (var home = new TestHome(_folder))
        {
            using var path = new PathVisit(home);
            // Called before the first game, so that it is there for both.
            var witness = Witness.Call();
            path.PlayActivity();
            Strike(misfortune, path);
            if (misfortune == "a game is broken")
            {
                // It is passed over.
                path.TapBubble();
                path.RunUntil(() => !path.IsOnPath, 30, "the broken game");
                path.Arrive();
            }
            else
            {
                path.PlayActivity();
            }

            path.Run(seconds: 3);
            seen = witness.Most;
            // Min turns the second number into "at least two stars": 5 becomes 2 and passes, 1
            // stays 1 and fails. The broken game that is passed over has to count as an activity
            // too.
            Assert.Equal((2, 2), (seen.Activities, Math.Min(seen.Stars, 2)));
            // Once more, so that the misfortune also meets the closing of the game. Whatever
            // Strike does must therefore bear being done twice.
            Strike(misfortune, path);
        }

        Settle(misfortune);
        // Only the second start gets the shifted clock: 3650 days, about ten years, back or ahead.
        var days = misfortune switch
        {
            "the clock jumps back" => -3650,
            "the clock jumps ahead" => 3650,
            _ => 0,
        };
        using var sameHome = new TestHome(_folder, options => options with { Clock = new ShiftedClock(TimeSpan.FromDays(days)) });
        using var next = new PathVisit(sameHome, news);
        next.RunUntil(() => Seen.Now().HasAllOf(seen), 20, $"all of {seen}");
        next.OpenChest(); // And goes on.
    }

    /// <summary>Who taps its way through keeps all that was saved. Another day needs a grown-up, and is there as it was.</summary>
    [Fact]
    public void After_damage_parents_may_go_on_from_an_earlier_day()
    {
        Seen yesterday;
        // All that is played in this block is a day old, so that there is an earlier day to go
        // back to.
        using (var home = new TestHome(_folder, options => options with { Clock = new ShiftedClock(TimeSpan.FromDays(-1)) }))
        {
            using var path = new PathVisit(home);
            path.PlayActivity();
            path.Run(seconds: 3);
            yesterday = Seen.Now();
        }

        using (var home = new TestHome(_folder))
        {
            using var path = new PathVisit(home);
            path.PlayActivity();
        }

        File.WriteAllText(DataFile, "nonsense");
        using var sameHome = new TestHome(_folder);
        using var game = new GameHarness(sameHome);
        game.RunUntil(() => game.Reads("With everything that was saved"), 20, "the choice");
        game.Run(seconds: 1);
        // Single also checks that exactly one earlier day is offered.
        game.Click(Scene.FindAll<Label>().Single(static label => label.Text.StartsWith("As on ", StringComparison.Ordinal)).Node);
        game.Click("Go on");
        // A wrong answer must leave the question standing, which is why "Go on" has to be clicked
        // again.
        game.AnswerGate(isRight: false);
        Assert.True(game.Reads("How would you like to go on?"));
        game.Click("Go on");
        game.AnswerGate(isRight: true);
        game.RunUntilScene("LearningPath_Japan", 30);
        // Equal, not HasAllOf: today's state holds yesterday's game as well, so only equality
        // shows that the earlier day was taken.
        game.RunUntil(() => Seen.Now() == yesterday, 20, $"{yesterday}");
    }

    /// <summary>On a disk of its own, which is really full.</summary>
    [Fact]
    public void On_a_full_disk_nothing_won_is_lost_and_nobody_begins_to_play()
    {
        using var disk = SmallDisk.Mount(Path.Combine(_folder, "disk"), megabytes: 48);
        Seen seen;
        using (var home = new TestHome(disk.Folder))
        {
            using var path = new PathVisit(home);
            // Filled before the game is played, so that the stars are won when there is no room
            // left.
            disk.Fill();
            path.PlayActivity();
            path.Run(seconds: 3);
            seen = Seen.Now();
            Assert.Equal(1, seen.Activities);
            disk.Fill();
        }

        // The start itself has to refuse, before anything can be won that couldn't be saved.
        Assert.Throws<StartException>(() => new TestHome(disk.Folder));

        disk.MakeRoom();
        using var sameHome = new TestHome(disk.Folder);
        using var next = new PathVisit(sameHome);
        next.RunUntil(() => Seen.Now().HasAllOf(seen), 20, $"all of {seen}");
    }

    /// <summary>It lay on a stick, or somebody has moved it. Each game is still to be played when it is back.</summary>
    [Fact]
    public void While_the_folder_with_the_games_is_gone_none_opens_and_none_is_passed_over()
    {
        var games = TestHome.Activities.DistinctBy(TestHome.KindOf).ToArray();
        using var lessons = new OwnLessons([[games]]);
        var stick = Path.Combine(_folder, "stick");
        // Deleting the link takes the folder away from the running game but leaves the lessons
        // themselves alone, so they can be linked again at the end.
        Directory.CreateSymbolicLink(stick, lessons.Folder);
        using var home = new TestHome(options => options with { ContentFolder = stick });
        using var path = new PathVisit(home);
        Directory.Delete(stick);
        foreach (var game in games)
        {
            var told = path.OpenActivity(game);
            // Either outcome ends the wait: the path is back, or a back button shows that the game
            // has opened after all. The assertion below tells them apart.
            path.RunUntil(() => path.IsOnPath || Scene.FindAll<AsyncBackButton>().Any(), 30, $"the way back from {TestHome.KindOf(game)}");
            Assert.True(path.IsOnPath, $"{TestHome.KindOf(game)} opens without its pictures.");
            Assert.Empty(told);
        }

        Assert.True(path.Reads("Something went wrong"));
        Assert.Empty(path.ToldWords);
        Directory.CreateSymbolicLink(stick, lessons.Folder);
        path.OpenActivity(games[0]);
        path.Uncover();
        Assert.False(path.IsOnPath);
    }

    /// <summary>"One more game, then off": what the system would only write some seconds later is gone.</summary>
    [Fact]
    public void A_child_keeps_the_one_star_that_it_sees_when_the_power_goes()
    {
        const string Game = "A game for one star";
        using var disk = SmallDisk.Format(Path.Combine(_folder, "disk"), megabytes: 64);
        // Declared out here because it is taken inside the block, but used and disposed after it.
        SmallDisk rest;
        using (var home = new TestHome(disk.Folder))
        {
            using var path = new PathVisit(home);
            Scene.Register(Game, static () => [new Node("Game", new TestGame { Score = 0.1f })]);
            GlobalContext.Need<Navigator>().Push(new SceneNavigationItem(Game), new ActivityNavigationObject
            {
                ActivityId = 1,
                LessonId = "farm",
                EnvironmentFrom = PsActivityTicketing.LearningEnvironment.LearningPath,
            });
            path.RunUntil(static () => Scene.FindAll<ScoreCelebration>().Any(static score => score.Stars.Lit > 0), 30, "the star");
            // Taken as soon as the star is lit and while the home still runs. After the block, the
            // closing game would have had time to write, and the test would show nothing.
            rest = disk.AfterPowerCut();
        }

        using var left = rest;
        using var sameHome = new TestHome(rest.Folder);
        using var next = new PathVisit(sameHome);
        next.RunUntil(static () => Seen.Now() is { Activities: 1, Stars: 1 }, 20, "the star");
    }

    /// <summary>
    /// Something happens to any two files of the family, now and then with a full disk as well, parents who answer nothing in between,
    /// and a computer that is switched off after each start. MISFORTUNES tells how often, SEED where to begin.
    /// </summary>
    [Fact]
    public async Task Whatever_happens_to_two_files_all_that_any_file_still_knows_is_there()
    {
        var before = Path.Combine(_folder, "before");
        // One game on each of two days, so the results grow from one row to two, and AgeOf can
        // tell an older file from a newer one.
        for (var day = -1; day <= 0; day++)
        {
            using var home = new TestHome(before, options => options with { Clock = new ShiftedClock(TimeSpan.FromDays(day)) });
            using var path = new PathVisit(home);
            path.PlayActivity();
            path.Run(seconds: 3);
        }

        // And a chest on another computer.
        var elsewhere = Path.Combine(_folder, "elsewhere");
        Accident.CopyFolder(before, elsewhere);
        using (var home = new TestHome(elsewhere))
        {
            using var path = new PathVisit(home);
            path.OpenChest();
        }

        // From here on this is the database file, no longer the folder.
        elsewhere = Path.Combine(elsewhere, "service", "family.db");
        var seed = int.Parse(Environment.GetEnvironmentVariable("SEED") ?? "1", CultureInfo.InvariantCulture);
        var count = int.Parse(Environment.GetEnvironmentVariable("MISFORTUNES") ?? "8", CultureInfo.InvariantCulture);
        // Each number seeds a Random of its own, by default 1 to 8. The message of a failure
        // begins with the number, so SEED=5 MISFORTUNES=1 repeats round 5 alone.
        for (var i = seed; i < seed + count; i++)
        {
            using var disk = SmallDisk.Mount(Path.Combine(_folder, "disk"), megabytes: 64);
            var (family, random) = (Path.Combine(disk.Folder, "family"), new Random(i));
            var data = Path.Combine(family, "service");
            Accident.CopyFolder(before, family);
            var story = Accident.Happen(family, data, random, elsewhere);
            // The first factor is 0 half of the time, the second lies between 0 and 10. So 6
            // rounds in 11 have no start in between, and the others have up to ten.
            for (var start = random.Next(2) * random.Next(11); start > 0; start--)
            {
                var started = new TestHome(family);
                await Accident.SwitchOff(family, () => Task.Run(started.Dispose));
                story += ", started";
            }

            story += $", {Accident.Happen(family, data, random, elsewhere)}";
            // Read after the last accident and before the next start, which may change the files:
            // this is what has to be there in the end.
            var readable = Belongings.Of(Directory.GetFiles(data, "*.db", SearchOption.AllDirectories), AgeOf);
            // With the default numbers these are rounds 3 and 6. A start on the full disk must not
            // cost anything either.
            if (i % 3 == 0)
            {
                disk.Fill();
                TryToPlay(family);
                disk.MakeRoom();
            }

            using var home = new TestHome(family);
            // The words expected in the window follow what the service itself reports: damage,
            // another kind of rescue, or nothing.
            using var path = new PathVisit(home, home.Service.Rescue is { } rescue ? (rescue.IsDamage ? "was damaged" : "keeps them all") : "");
            // This depends on the wording of the story, so the texts from Accident.Happen matter
            // for more than the message.
            if (story.Contains("elsewhere", StringComparison.Ordinal))
            {
                readable.ForgetWhatChanges();
            }

            // At the end only family.db counts, though what it is measured against came from all
            // .db files below the folder.
            var missing = readable.MissingIn(Belongings.Of([Path.Combine(data, "family.db")], AgeOf), life: []);
            Assert.True(missing.Length == 0, $"{i}, {story}: {missing}");
        }
    }

    /// <summary>A game was played each day.</summary>
    private static long AgeOf(SqliteConnection data)
    {
        using var command = data.CreateCommand();
        // The number of results serves as the age: 1 after the first day, 2 after the second.
        command.CommandText = "SELECT count(*) FROM results";
        return Convert.ToInt64(command.ExecuteScalar(), CultureInfo.InvariantCulture);
    }

    /// <summary>Nobody begins to play where nothing can be saved.</summary>
    private static void TryToPlay(string family)
    {
        // A start that succeeds is closed at once. Any exception but StartException still fails
        // the test.
        try
        {
            new TestHome(family).Dispose();
        }
        catch (StartException)
        {
            // The window says so.
        }
    }

    private void Strike(string misfortune, PathVisit path)
    {
        // Names without a branch do nothing here, as they act in Settle or through the clock. A
        // new misfortune needs a place in one of the three, or its case passes without any harm
        // done.
        switch (misfortune)
        {
            case "strangers call":
                path.Game.Single<DeepLinkService>().Receive(DeepLink.Read("kivo://login?%7B%22token%22%3A%22x%22%7D"));
                path.Run(seconds: 1);
                CallAsStrangers(path.Home.Service.Address);
                break;
            case "the service is gone while the parents look elsewhere":
                path.Home.Service.Troubles.Add(new Trouble { Status = 503 });
                path.Focus(false);
                path.Focus(true);
                path.Run(seconds: 3);
                // Whoever comes back to the window while the service answers 503 must not be asked
                // anything. The trouble is cleared afterwards, so that it doesn't reach the next
                // game.
                Assert.False(path.Reads("Try again"));
                path.Home.Service.Troubles.Clear();
                break;
            case "the lessons come late":
                path.Home.Service.Troubles.Add(new Trouble { Delay = TimeSpan.FromMilliseconds(300), Times = 30 });
                break;
            case "a game is broken":
                path.Home.Service.Troubles.Add(new Trouble { At = "/content/puzzles/", Status = 404, Times = 40 });
                break;
            case "the service is gone at the end":
                path.Home.Service.Troubles.Add(new Trouble { At = "ActivitySession/End", LosesReply = true, Times = 8 });
                break;
            case "the data are gone":
                // File.Delete doesn't mind a missing file, so the second strike works even if
                // nothing has been written there again.
                File.Delete(DataFile);
                break;
            default:
                break;
        }
    }

    /// <summary>Other programs of the computer, and web pages in its browser, want in, or only want to be in the way.</summary>
    private static void CallAsStrangers(string address)
    {
        using var client = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        string[] calls = ["Support/SubmitInquiry", "Account/CreateFreemiumAccount", "Account/Login"];
        // The three calls in turn, thirty times over: 90 requests of 100,000 bytes, each of which
        // has to be answered with Forbidden.
        foreach (var call in Enumerable.Repeat(calls, 30).SelectMany(static same => same))
        {
            using var letter = new HttpRequestMessage(HttpMethod.Post, $"{address}/ws/account/v1.0/rpc/{call}/init") { Content = new ByteArrayContent(new byte[100_000]) };
            letter.Headers.Add("Origin", "https://example.com");
            using var answer = client.Send(letter);
            Assert.Equal(HttpStatusCode.Forbidden, answer.StatusCode);
        }
    }

    /// <summary>What happens while the game is closed.</summary>
    private void Settle(string misfortune)
    {
        switch (misfortune)
        {
            case "a hole in the data":
                using (var data = File.OpenWrite(DataFile))
                {
                    // Overwrites the middle third and keeps the length: of 90,000 bytes, those
                    // from 30,000 to 59,999 become zero.
                    data.Seek(data.Length / 3, SeekOrigin.Begin);
                    data.Write(new byte[data.Length / 3]);
                }

                break;
            case "the data are nonsense":
                File.WriteAllText(DataFile, "nonsense");
                break;
            case "one child is damaged":
                // Without pooling the file is let go at the end of the block. A pooled connection
                // could still hold it at the next start.
                using (var data = new SqliteConnection($"Data Source={DataFile};Pooling=False"))
                {
                    data.Open();
                    using var command = data.CreateCommand();
                    // There is no WHERE, so every profile is hit. The database as a whole stays
                    // readable, and the case expects no news of damage.
                    command.CommandText = "UPDATE profiles SET details = x'FFFFFFFF'";
                    command.ExecuteNonQuery();
                }

                break;
            case "the computer forgets its name":
                // Broken off in the middle of a word, like a file whose writing was cut short.
                File.WriteAllText(Path.Combine(_folder, "game", "secrets"), "{ \"tok");
                break;
            case "the preferences are cut":
                File.WriteAllText(Path.Combine(_folder, "game", "preferences.jsonl"), "\n{ \"last");
                break;
            default:
                break;
        }
    }

    private sealed class ShiftedClock(TimeSpan shift) : TimeProvider
    {
        /// <summary>
        /// Local time follows, as TimeProvider derives it from this. Timers and timestamps are not
        /// shifted, so waiting takes as long as before.
        /// </summary>
        public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + shift;
    }
}
