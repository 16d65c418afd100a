using App.Account;
using App.AdventureBook.Scripts.Core;
using App.AdventureBook.Scripts.UI;
using App.BackBttn;
using App.LearningPath.AdventureBook;
using App.LearningPath.Scripts;
using App.Loading;
using App.UI.Scripts;
using Google.Protobuf;
using Kivo.Api;
using Kivo.Rules;
using Kivo.Server;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace Kivo.Tests.LearningPath;

/// <summary>The sample's one level has the lessons "On the farm" and "In the town". The child has played in both.</summary>
public sealed class AdventureBookTests : IDisposable
{
    private const string NextPage = "Right";

    private readonly GameHarness _game = new();

    public AdventureBookTests()
    {
        _game.RunUntilScene("LearningPath_Japan");
        _game.Finish("farm", 1);
        _game.Finish("city-1", 1);
        Navigator.PushNamed(AdventureBookScene.Name);
        _game.RunUntil(() => _game.Reads("On the farm"), 20, "the first page");
        _game.Run(2);
    }

    private static Navigator Navigator => GlobalContext.Need<Navigator>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void What_was_done_can_be_played_again_and_the_book_opens_where_it_was_left()
    {
        _game.Click(NextPage);
        _game.RunUntil(() => _game.Reads("In the town"));
        _game.RunUntil(() => _game.Sounds.Any(static sound => sound.Clip == "voice_title_city-1"), 1, "the name of the lesson");
        _game.Run(1);
        Assert.Equal((true, false), (_game.Find<AdventureBookPageControl>().Left.Interactable, _game.Find<AdventureBookPageControl>().Right.Interactable));

        _game.Click(_game.Find<AdventureBookEntry>().Card);
        _game.RunUntilScene("PuzzleGame");
        _game.RunUntil(() => _game.TryFind("Back") is not null);
        _game.Find<AsyncBackButton>().Press();

        _game.RunUntilScene(AdventureBookScene.Name);
        _game.RunUntil(() => _game.Reads("In the town"));
    }

    [Fact]
    public void What_was_left_behind_has_a_page_of_its_own()
    {
        var (api, family) = (GlobalContext.Need<IApi>(), GlobalContext.Need<AccountModel>().ProfileModel);
        var portal = api.RequestProtobuf<PsPath.CompleteUnitResponse>(
            "complete_unit", new PsPath.CompleteUnitRequest { ProfileUuid = family.ActiveProfileUuid, PathId = "level-1" }.ToByteArray());
        _game.RunUntil(() => portal.IsCompletedSuccessfully, what: "the next unit");
        Navigator.PushNamed(AdventureBookScene.Name);
        _game.ClickWhenReady("New", 20);
        _game.RunUntil(() => _game.Reads("New Activities"), 5, "its name");
        Assert.Single(Scene.FindAll<AdventureBookEntry>());
    }

    [Fact]
    public void The_sign_on_the_book_goes_with_the_last_new_game_wherever_that_is_played()
    {
        var (api, child) = (GlobalContext.Need<IApi>(), GlobalContext.Need<AccountModel>().ProfileModel.ActiveProfileUuid);
        var prize = new PsLesson.EarnPrizeRequest { ProfileUuid = child, LessonId = "farm", PrizeId = "farm:chest" };
        var unit = new PsPath.CompleteUnitRequest { ProfileUuid = child, PathId = "level-1" };
        var chest = api.RequestProtobuf<PsLesson.EarnPrizeResponse>("earn_prize", prize.ToByteArray());
        var portal = api.RequestProtobuf<PsPath.CompleteUnitResponse>("complete_unit", unit.ToByteArray());
        _game.RunUntil(() => chest.IsCompletedSuccessfully && portal.IsCompletedSuccessfully, what: "the next unit");
        LearningPathModel.ReleaseCache();
        GoToPath();
        Assert.True(_game.Find<LessonReadout>().ShowNewContentIcon);

        var path = GlobalContext.Need<LearningPathModel>();
        _game.Finish("farm", 2);
        GoToPath();
        _game.RunUntil(() => !_game.Find<LessonReadout>().ShowNewContentIcon, 2, "the end of the sign");
        Assert.Same(path, GlobalContext.Need<LearningPathModel>()); // The companion stands where it was left.

        void GoToPath()
        {
            Navigator.PushNamed(UnitBridge.Route);
            _game.RunUntil(static () => !Scene.FindAll<LearningPathGame>().Any());
            _game.RunUntil(static () => Scene.FindAll<LearningPathGame>().Any(static path => path.IsUncovered), 20, "the path");
        }
    }

    [Fact]
    public void What_is_still_ahead_can_only_be_looked_at()
    {
        var ahead = Scene.FindAll<AdventureBookEntry>().Last();
        _game.Click(ahead.Card);
        _game.Run(3);

        Assert.Equal(AdventureBookScene.Name, Scene.Active.Name);
    }

    [Fact]
    public void A_game_that_this_build_lacks_is_answered_kindly_and_the_book_stays_open()
    {
        Navigator.RouteGenerator = new RouteGenerator();
        _game.Click(_game.Find<AdventureBookEntry>().Card);
        _game.RunUntil(() => _game.Sounds.Any(static sound => sound.Clip == "voice_game_soon"));

        Assert.False(GlobalContext.Need<ILoadingScreen>().IsFullLayoutUp());
        Assert.Equal(AdventureBookScene.Name, Scene.Active.Name);
    }

    [Fact]
    public void A_page_that_cannot_be_had_leaves_the_book_as_it_was_and_can_be_asked_for_again()
    {
        _game.Home.Service.Troubles.Add(new Trouble { At = "GetProgressByLessonSequence", RefusalCode = 1, Times = 1 });
        _game.Click(NextPage);
        _game.RunUntil(() => _game.Reads("Something went wrong."));
        Assert.True(_game.Reads("On the farm"));

        _game.Find<AdventureBookPageControl>().Right.Button.Click();
        _game.RunUntil(() => _game.Reads("In the town"));
    }

    [Fact]
    public void The_page_that_was_asked_for_last_is_shown_however_late_another_one_comes()
    {
        var control = _game.Find<AdventureBookPageControl>();
        _game.Home.Service.Troubles.Add(new Trouble { At = "GetProgressByLessonSequence", Delay = TimeSpan.FromSeconds(0.2), Times = 1 });
        control.Right.Button.Click();
        _game.RunUntil(() => _game.Network.Sent[^1].Url.Contains("GetProgressByLessonSequence", StringComparison.Ordinal));
        control.First.Interactable = true;
        control.First.Button.Click();
        _game.Run(20);

        Assert.True(_game.Reads("On the farm"));
    }

    [Fact]
    public void When_nothing_new_is_left_its_bookmark_goes_and_stays_away()
    {
        Preferences.SetInt($"ab_incomplete_activities_{GlobalContext.Need<AccountModel>().ProfileModel.ActiveProfileUuid}", 1);
        Navigator.PushNamed(AdventureBookScene.Name);
        _game.RunUntil(() => _game.TryFind("Done") is not null, 20, "the praise");
        Assert.False(GlobalContext.Need<ILoadingScreen>().IsFullLayoutUp());
        _game.RunUntil(() => _game.Sounds.Any(static sound => sound.Clip == OwnMedia.YouDidIt), 1, "its words");
        _game.ClickWhenReady("Done");
        Assert.Contains(Scene.FindAll<AdventureBookTabView>(), IsNew);
        _game.Run(1);
        _game.Click(NextPage);
        _game.Run(1);
        Assert.DoesNotContain(Scene.FindAll<AdventureBookTabView>(), IsNew);

        static bool IsNew(AdventureBookTabView tab) => tab.Level == AdventureBookDataModel.UndoneLevel;
    }
}
