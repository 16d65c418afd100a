/*
 * Follows the children of a family: who is on the bench, who is chosen, who is remembered as the
 * last player, and what happens when one is added or hidden. StartWith opens the path with the
 * child Explorer, makes further children through the profile model and reloads the family from the
 * service; tests then push the bench onto the navigator themselves. Others begin with a plain
 * FamilyVisit, where the game itself asks who plays. Hiding a child takes effect on the bench when
 * the game regains focus, so the tests take the focus away and give it back.
 */
using App.Account;
using App.Account.StudentSelector;
using App.DevicePermissions.Scripts;
using App.StudentSelector.Scripts;
using App.UI.Kit;
using Kivo.Api;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace Kivo.Tests.Account;

public sealed class ChildrenTests : IDisposable
{
    private readonly TestHome _home = new();

    public void Dispose() => _home.Dispose();

    [Fact]
    public void Another_child_is_chosen_on_the_bench_and_plays_from_then_on()
    {
        using var game = StartWith("Mia", "Leo");
        GlobalContext.Need<Navigator>().PushNamed(StudentSelectorScene.Name);
        game.RunUntil(() => game.TryFind("Leo") is not null, what: "the bench");
        game.Uncover();
        Assert.Equal("Explorer", FamilyVisit.Playing);

        game.Click("Leo");
        game.Click("Confirm");
        // An impatient second tap must not open the path twice, which would put a fourth page on
        // the navigator.
        game.Click("Confirm");
        game.RunUntilScene("LearningPath_Ftue");
        Assert.Equal("Leo", FamilyVisit.Playing);
        Assert.Equal(3, GlobalContext.Need<Navigator>().Count);
    }

    [Fact]
    public void A_grown_up_brings_a_fifth_child_to_the_bench_which_shows_it()
    {
        // With Explorer these are four, so Ben is the fifth.
        using var game = StartWith("Mia", "Leo", "Noor");
        GlobalContext.Need<Navigator>().PushNamed(StudentSelectorScene.Name);
        game.RunUntil(() => game.TryFind("New child") is not null, what: "the bench");
        game.Uncover();
        game.Click("New child");
        game.AnswerGate(isRight: true);
        game.RunUntil(() => game.TryFind("Letters") is not null, 30, "the questions about the new child");
        game.Uncover();
        game.FillIn("Ben");
        game.RunToBench();
        game.Pick("Ben");
        Assert.Equal(("Ben", 5), (FamilyVisit.Playing, FamilyVisit.Children.Count()));
    }

    /// <summary>
    /// A page has four places. Four children fill one page, which needs no dots; the fifth opens a
    /// second page with 4 - 1 = 3 free places.
    /// </summary>
    [Theory]
    [InlineData(4, 0, 0)]
    [InlineData(5, 2, 3)]
    public void Children_who_have_no_place_on_the_bench_are_on_its_next_page(int children, int dots, int freePlaces)
    {
        // Explorer is the first child, so for 5 the names run from "Child 2" to "Child 5".
        using var game = StartWith([.. Enumerable.Range(2, children - 1).Select(static number => $"Child {number}")]);
        // The last child plays, so with five children the bench has to turn to its second page by
        // itself.
        Assert.True(FamilyVisit.Profiles.ChangeProfile(FamilyVisit.Profiles.ChildProfiles[^1].ProfileUuid));
        GlobalContext.Need<Navigator>().PushNamed(StudentSelectorScene.Name);
        game.RunUntil(() => game.TryFind("Child 2") is not null, what: "the bench");
        game.Uncover();
        game.RunUntil(() => game.IsReady(game.Find($"Child {children}")), what: "the child that plays");
        // Entries on a page that is out of sight are in the scene too.
        Assert.Equal(children, Scene.FindAll<StudentEntry>().Count());
        // The last grid is the last page; a place without an entry is free.
        Assert.Equal((dots, freePlaces), (((PageDots)game.Find("Dots")).Pages, Scene.FindAll<Grid>().Last().Node.Children.Count(static place => place.Get<StudentEntry>() is null)));
    }

    [Fact]
    public void The_last_player_is_remembered_but_never_a_child_that_is_gone()
    {
        using var game = StartWith("Leo");
        var (profiles, api) = (FamilyVisit.Profiles, GlobalContext.Need<IApi>());
        var (explorer, leo) = (profiles.ChildProfiles[0].ProfileUuid, profiles.ChildProfiles[1].ProfileUuid);
        Assert.True(profiles.ChangeProfile(leo));

        // A second model on the same service stands for the next start: it has nobody active until
        // the profiles have been fetched.
        var nextVisit = new ProfileModel(api);
        Assert.Null(nextVisit.ActiveProfileUuid);
        Await(game, nextVisit.GetProfileInfoFromApi([explorer, leo]));
        Assert.Equal(leo, nextVisit.ActiveProfileUuid);

        // Leo is still the last one chosen but is not among the profiles asked for, so the first
        // child takes his place.
        Await(game, nextVisit.GetProfileInfoFromApi([explorer]));
        Assert.Equal(explorer, nextVisit.ActiveProfileUuid);
    }

    [Fact]
    public void Where_nobody_knows_who_played_last_the_family_is_asked_until_somebody_answers()
    {
        StartWith("Leo", "Mia").Dispose();
        // Deleted only after the first game is closed, so that the next one starts with three
        // children and no memory of the last player.
        _home.Folders.Persistent.Delete("preferences.jsonl");
        using (var unanswered = Ask())
        {
            unanswered.Focus(false);
            ParentsPage.Open(unanswered, "hide", FamilyVisit.Profiles.ChildProfiles[0].ProfileUuid);
            unanswered.Focus(true);
            unanswered.RunUntil(() => unanswered.TryFind("Explorer") is null, what: "the bench without the first child");
            unanswered.Run(3);
            // The bench must still ask: hiding the first child is no answer, even though others
            // are left.
            Assert.Equal(StudentSelectorScene.Name, Scene.Active.Name);
        }

        // The visit before ended without a choice, so the question has to come again.
        using (var game = Ask())
        {
            Assert.Null(game.TryFind("Confirm")); // It would open the path of the first one.
            game.Click("Mia");
            game.Click("Confirm");
            game.RunUntilScene("LearningPath_Ftue");
        }

        using var next = new FamilyVisit(_home, isInstant: true);
        next.RunUntilScene("LearningPath_Ftue", 30);
        Assert.Equal("Mia", FamilyVisit.Playing);

        // Fails unless the bench comes up by itself, so each call also checks that the family is
        // asked.
        FamilyVisit Ask()
        {
            var game = new FamilyVisit(_home, isInstant: true);
            game.RunUntilScene(StudentSelectorScene.Name, 30);
            game.Uncover();
            return game;
        }
    }

    [Fact]
    public void A_child_that_was_made_counts_also_when_nobody_can_be_told()
    {
        using var game = StartWith();
        FamilyVisit.Profiles.OnCreateProfile += static (_, _, _) => throw new InvalidOperationException("A listener has a bad day.");
        // MakeChild rethrows what the call throws, so the listener's exception must have been
        // caught on the way, and the new child's id still returned.
        Assert.NotNull(MakeChild(game, "Mia"));
    }

    [Fact]
    public void Who_is_hidden_while_the_bench_is_looked_at_leaves_it()
    {
        using var game = StartWith("Leo");
        GlobalContext.Need<Navigator>().PushNamed(StudentSelectorScene.Name);
        game.RunUntil(() => game.TryFind("Leo") is not null, what: "the bench");
        game.Uncover();
        // This goes past the bench, which still shows Leo until the focus returns.
        Await(game, FamilyVisit.Profiles.DeactivateProfile(FamilyVisit.Profiles.ChildProfiles[1].ProfileUuid));
        game.Focus(false);
        game.Focus(true);
        game.RunUntil(() => game.TryFind("Leo") is null, what: "the bench without Leo");
        game.Run(1);
        // Nobody is picked first: Explorer was playing and is still the choice.
        game.Click("Confirm");
        game.RunUntilScene("LearningPath_Japan");
        Assert.Equal("Explorer", FamilyVisit.Playing);
    }

    [Fact]
    public void Whoever_is_hidden_or_comes_back_while_the_family_says_who_plays_leaves_the_bench_or_returns()
    {
        // Without the instant start there is no Explorer, so Mia is the first profile.
        using var game = new FamilyVisit(_home);
        game.AddChild("Mia");
        game.AddChild("Leo");
        game.RunToBench();
        var mia = FamilyVisit.Profiles.ChildProfiles[0].ProfileUuid;
        Change("hide", isThere: false);
        Change("show", isThere: true);
        game.Pick("Mia");
        Assert.Equal("Mia", FamilyVisit.Playing);

        void Change(string what, bool isThere)
        {
            game.Focus(false);
            ParentsPage.Open(game, what, mia);
            game.Focus(true);
            // Reads as (Mia is found) == isThere: after "hide" it waits until she is gone, after
            // "show" until she is back.
            game.RunUntil(() => game.TryFind("Mia") is not null == isThere, what: $"the bench after '{what}'");
            game.Run(0.5); // The others make room.
        }
    }

    [Fact]
    public void A_phone_asks_for_its_microphone_before_the_first_page()
    {
        using var game = new FamilyVisit(_home, isInstant: true);
        game.RunUntil(() => GlobalContext.Context.Find<DevicePermissionsService>() is not null);
        // The service is exchanged as soon as it is bound, so that the start finds one that takes
        // this computer for an Android phone. The old binding is released before the new one is
        // made.
        GlobalContext.Context.ReleaseBinding<DevicePermissionsService>();
        GlobalContext.Context.Bind(new DevicePermissionsService(PlatformKind.Android));

        game.RunUntil(() => game.TryFind("Allow") is not null, 20, "the question for the microphone");
        game.Uncover();
        game.Click("Allow");
        game.RunUntilScene("LearningPath_Ftue");
        // The question must not stay behind the path as a page to go back to.
        Assert.Equal(1, GlobalContext.Need<Navigator>().Count);
    }

    /// <summary>On the path, with the child of the instant start and these.</summary>
    private FamilyVisit StartWith(params string[] names)
    {
        // Earlier, the path could still open on top of what a test opens.
        var game = new FamilyVisit(_home, isInstant: true);
        game.RunUntilScene("LearningPath_Japan");
        foreach (var name in names)
        {
            MakeChild(game, name);
        }

        var account = GlobalContext.Need<AccountModel>();
        // The account comes first, since its fresh list of ids decides which profiles are fetched
        // next.
        Await(game, account.GetAccount(account.AccountUuid));
        Await(game, FamilyVisit.Profiles.GetProfileInfoFromApi(account.ProfileUuids));
        return game;
    }

    private static string? MakeChild(GameDriver game, string name)
    {
        var group = GlobalContext.Need<AccountModel>().GroupUuid ?? "";
        var child = FamilyVisit.Profiles.CreateChild(group, 1, new() { FirstName = name, Birthdate = "2019-07" });
        Await(game, child);
        return child.GetAwaiter().GetResult();
    }

    private static void Await(GameDriver game, Task task)
    {
        // The game has to keep stepping while the call runs; blocking on the task at once would
        // stop the loop that may have to finish it.
        game.RunUntil(() => task.IsCompleted, what: "the end of the call");
        // A failed task is completed too; this throws its own exception into the test.
        task.GetAwaiter().GetResult();
    }
}
