using App.AppFlowActions;
using App.Onboarding.Scripts.ProfileForm;
using Kivo.Server;
using Kivo.Tests.Ui;
using Zerin.Engine;

namespace Kivo.Tests.Account;

public sealed class OnboardingTests : IDisposable
{
    private readonly TestHome _home = new();

    public void Dispose() => _home.Dispose();

    [Theory]
    [InlineData("Mia")]
    [InlineData("Leo")]
    public void A_family_tells_of_its_children_once_and_the_chosen_one_plays(string chosen)
    {
        using (var first = new FamilyVisit(_home))
        {
            first.AddChild("Mia");
            first.AddChild("Leo");
            first.RunToBench();
            first.Pick(chosen);
            Assert.Equal(chosen, FamilyVisit.Playing);
        }

        using var next = new FamilyVisit(_home);
        next.RunUntilScene("LearningPath_Ftue");
        Assert.Equal(chosen, FamilyVisit.Playing);
        Assert.Equal(["Mia", "Leo"], FamilyVisit.Children);
    }

    [Fact]
    public void Who_rests_is_asked_for_what_is_still_missing()
    {
        using var game = new FamilyVisit(_home);
        game.RunToBench();
        game.Click("Add");
        game.Run(1);
        game.Type("Mia");
        game.RunUntil(() => game.Sounds.Any(static sound => sound.Clip == "voice_when_is_your_birthday"), 15, "the next question");
        Assert.True(game.Reads("When is your birthday?"));

        game.Click("Year");
        game.Run(0.5);
        game.Click($"{Time.UtcNow.ToLocalTime().Year - 5}"); // Nobody has to look for it.
        Assert.Equal(5, game.Find<ProfileForm>().Year.Value - 1);
    }

    [Fact]
    public void Nobody_asks_for_the_birthday_in_the_middle_of_a_name()
    {
        using var game = new FamilyVisit(_home);
        game.RunToBench();
        game.Click("Add");
        game.Run(1);
        foreach (var letter in "charlotte")
        {
            game.Click($"{letter}");
            game.Run(3);
            Assert.True(game.Reads("What is your name?"));
        }
    }

    [Fact]
    public void Who_goes_on_by_itself_reads_the_next_question_above_the_years()
    {
        using var game = new FamilyVisit(_home);
        game.RunToBench();
        game.Click("Add");
        game.Run(1);
        game.Type("Mia");
        game.Click("Year");
        Assert.True(game.Reads("When is your birthday?"));
    }

    [Fact]
    public void The_character_at_the_bench_answers_a_tap()
    {
        using var game = new FamilyVisit(_home);
        game.RunToBench();
        game.Click("Character");
        Assert.Contains(game.Sounds, static sound => sound.Clip == "sound_press");
    }

    [Fact]
    public void What_was_typed_stays_when_the_child_could_not_be_made()
    {
        const int HarmlessRefusal = 123508;
        _home.Service.Troubles.Add(new Trouble { At = "Profile/CreateChild/", Times = 1, RefusalCode = HarmlessRefusal });
        using var game = new FamilyVisit(_home);
        game.AddChild("Mia");
        game.RunUntil(() => game.TryFind("Done") is not null, what: "the way to try again");
        Assert.Empty(FamilyVisit.Children);
        Assert.Equal("Mia", game.Find<ProfileForm>().Name.Value);

        game.Click("Done");
        game.RunToBench();
        Assert.Equal(["Mia"], FamilyVisit.Children);
    }

    [Fact]
    public void What_is_typed_over_the_menu_does_not_reach_the_name_behind_it()
    {
        using var game = new FamilyVisit(_home);
        game.RunToBench();
        game.Click("Add");
        game.Run(0.5);
        game.Type("Mi");
        game.Key(Key.Escape);
        game.Run(0.5);
        game.Type("xyz");
        game.Key(Key.Tab);

        game.Click("GoOn");
        game.Run(0.5);
        game.Type("a");
        Assert.Equal("Mia", game.Find<ProfileForm>().Name.Value);
    }

    [Fact]
    public void A_name_can_be_typed_at_once_after_a_double_click()
    {
        using var game = new FamilyVisit(_home);
        game.RunToBench();
        var plus = GameDriver.PlaceOf(game.Find("Add"));
        game.Click(plus);
        game.Run(0.1);
        game.Click(plus);
        game.Run(0.5);
        game.Type("Mia");
        Assert.Equal("Mia", game.Find<ProfileForm>().Name.Value);
    }

    [Fact]
    public void Every_name_begins_with_a_capital_letter()
    {
        using var game = new FamilyVisit(_home);
        game.AddChild("Mia");
        game.RunToBench();
        game.Click("Add");
        game.Run(0.5);
        game.Click("l");
        game.Click("e");
        Assert.Equal("Le", game.Find<ProfileForm>().Name.Value);
    }

    [Fact]
    public void Who_drums_on_the_letters_gets_a_name_that_fits_and_wipes_it_out_with_one_finger()
    {
        using var game = new FamilyVisit(_home);
        game.RunToBench();
        game.Click("Add");
        game.Run(0.5);
        for (var taps = 0; taps < 40; taps++)
        {
            game.Click("l");
        }

        Assert.Equal(32, game.Find<ProfileForm>().Name.Value.Length);
        game.Click("<");
        Assert.Equal(31, game.Find<ProfileForm>().Name.Value.Length);
        game.Press("<");
        game.Run(1);
        game.Release();
        Assert.Equal(24, game.Find<ProfileForm>().Name.Value.Length);
        game.Press("<");
        game.Run(3);
        Assert.Empty(game.Find<ProfileForm>().Name.Value);
    }

    [Fact]
    public void The_game_can_be_closed_in_the_middle_of_a_name_while_the_service_is_slow()
    {
        using var game = new FamilyVisit(_home);
        game.RunToBench();
        game.Click("Add");
        game.Run(0.5);
        game.Network.Delay("Account/Get", seconds: 9);
        game.Focus(true);
        game.Type("M");
        Assert.True(game.Quit().IsClean);
    }

    [Theory]
    [InlineData("Profile/CreateChild")]
    [InlineData("Account/Get")]
    public void The_game_can_begin_again_while_a_child_is_made(string slowCall)
    {
        using var game = new FamilyVisit(_home);
        game.RunToBench();
        game.Network.Delay(slowCall, seconds: 5);
        game.AddChild("Mia");
        game.Network.Heal();
        AppFlowActions.RestartApp();
        game.RunToBench();
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Who_has_chosen_a_child_is_not_asked_for_another_one()
    {
        using var game = new FamilyVisit(_home);
        game.AddChild("Mia");
        game.RunToBench();
        game.Network.Delay("Account/CompleteOnboarding", seconds: 3);
        game.Click("Mia");
        game.Click("Add");
        game.Run(1);
        Assert.Null(game.TryFind("Letters"));

        game.RunUntilScene("LearningPath_Ftue");
    }

    [Fact]
    public void An_instant_start_that_was_cut_off_makes_no_second_child()
    {
        _home.Service.Troubles.Add(new Trouble { At = "Account/CompleteOnboarding/", RefusalCode = 117106 });
        var players = new HashSet<string?>();
        for (var start = 0; start < 2; start++)
        {
            using var game = new FamilyVisit(_home, isInstant: true);
            game.RunUntilScene("LearningPath_Ftue");
            Assert.Single(FamilyVisit.Children);
            players.Add(FamilyVisit.Profiles.ActiveProfileUuid);
        }

        Assert.Single(players);
    }

    [Theory]
    [InlineData("Mia", 1, 7, true, false)]
    [InlineData("  ", 1, 7, false, false)]
    [InlineData("Abcdefghijklmnopqrstuvwxyzabcdef", 1, 7, true, false)]
    [InlineData("Abcdefghijklmnopqrstuvwxyzabcdefg", 1, 7, false, true)]
    [InlineData("gia hân", 0, 7, false, false)]
    [InlineData("Mia", 51, 0, false, false)]
    public void The_form_wants_a_name_a_year_and_a_month(string name, int year, int month, bool isReady, bool isNameTooLong)
    {
        using var game = new SampleStage();
        var form = new ProfileFormDataModel();
        form.NameChanged(name);
        form.YearChanged(year);
        form.MonthChanged(month);
        Assert.Equal((isReady, isNameTooLong), (form.IsFormReady, form.ShowNameError));
        Assert.True(name.Trim().Length == 0 || char.IsUpper(form.Name[0]));
        Assert.Equal((year == 0, month == 0), (form.ShowYearError, form.ShowMonthError));
        Assert.Equal(isReady, form.BirthInfo == $"{Time.UtcNow.ToLocalTime().Year}-07" && form.IsNameReady);
    }
}
