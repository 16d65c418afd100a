using System.Globalization;
using App.Account;
using App.Pets.Engine;
using App.UI.Kit;
using App.ZivOzaz.Scripts.Core;
using App.ZivOzaz.Scripts.Engine;
using App.ZivOzaz.Scripts.Engine.AdoptionCenter;
using Kivo.Server;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace Kivo.Tests.Pets;

public sealed class PetParkTests
{
    [Fact]
    public void A_child_that_can_neither_read_nor_write_gets_a_pet_and_feeds_it()
    {
        using var game = new GameHarness();
        Enter(game);
        Adopt(game);
        var (pet, tickets) = (game.Find<PetSpine>(), Tickets);
        Assert.NotEqual("", game.Find<ZivOzazGui>().NameInput.Value);

        game.RunUntil(() => IsHeard(game, "hungry"), 20, "what it would like");
        game.Click("Food");
        AssertTellsWhatItGives(game, "Food");
        game.RunUntil(() => game.Sounds.Any(static sound => sound.Clip == "sound_pet_munch"), what: "a bite");
        game.RunUntil(() => game.Find<ZivOzazGui>().Controls.Interactable, what: "the end of the meal");
        Assert.Equal((tickets - 1).ToString(CultureInfo.InvariantCulture), game.Find<ZivOzazGui>().TicketCountText.Number.Text);
        Assert.Equal(PetAnimationStates.Neutral, pet.Mood);
        var gui = game.Find<ZivOzazGui>();
        Assert.Equal(gui.PlayButton.Mood.Sprite, gui.FoodButton.Mood.Sprite); // It is full, and still thirsty.
        Assert.NotEqual(gui.PlayButton.Mood.Sprite, gui.WaterButton.Mood.Sprite);
        game.RunUntil(() => IsHeard(game, "thirsty"), 20, "what it would like now");
        foreach (var care in new[] { "Water", "Wash", "Play" })
        {
            game.Click(care);
            AssertTellsWhatItGives(game, care);
            game.RunUntil(() => game.Find<ZivOzazGui>().Controls.Interactable, what: care);
        }

        Assert.Equal(PetAnimationStates.Happy, pet.Mood);
        Assert.Equal(tickets - 1, Tickets); // Only food costs something,
        Assert.False(game.Reads("0")); // and nothing that is free has a price.
        Assert.Empty(game.Faults);
    }

    [Fact]
    public void A_pet_waits_for_its_child_and_gets_a_friend()
    {
        using var home = new TestHome();
        const string Name = "Sunny"; // The dice of tests would give it to the second one, too.
        string dog;
        using (var game = new GameHarness(home))
        {
            Enter(game);
            dog = Adopt(game);
            game.Click("Name");
            game.Find<ZivOzazGui>().NameInput.SetSilently("");
            game.Type(Name);
            game.Key(Key.Enter);
            game.RunUntilStill();
        }

        using var tomorrow = new GameHarness(home);
        Enter(tomorrow);
        tomorrow.RunUntil(() => tomorrow.Reads(Name), what: "the pet");
        tomorrow.Run(1);
        var tickets = Tickets;
        tomorrow.Click("Adoption center");
        tomorrow.RunUntil(() => tomorrow.TryFind("Price") is not null);
        tomorrow.Run(1);

        // Where no bowl is to be seen, nobody speaks of hunger.
        tomorrow.RunUntil(() => tomorrow.Sounds.SingleOrDefault(static sound => sound.Group == "Voice").Clip is not (null or "zivozaz_host_audio_adopt_a_pet" or "zivozaz_host_audio_adoption_center"), 30, "the reminder");
        Assert.Contains(tomorrow.Sounds, static sound => sound.Clip == "zivozaz_host_audio_choose_a_pet_to_have");
        var price = int.Parse(tomorrow.Find<ZivOzazAdoptionCanvas>().Ticket.Number.Text, CultureInfo.InvariantCulture);
        GlobalContext.Need<AccountModel>().ProfileModel.ActiveProfile!.TicketsCount = price; // Just enough.
        Assert.NotEqual(dog, Adopt(tomorrow));
        Assert.NotEqual(Name, tomorrow.Find<ZivOzazGui>().NameInput.Value);
        Assert.Equal(tickets - price, Tickets);
        Assert.True(tomorrow.Find("Right").Active, "Two pets need a way from one to the other.");
    }

    [Fact]
    public void Too_few_tickets_lead_to_where_they_are_won()
    {
        using var game = new GameHarness();
        Enter(game);
        Adopt(game);
        GlobalContext.Need<AccountModel>().ProfileModel.ActiveProfile!.TicketsCount = 0;
        game.Run(3);
        game.Click("Food");
        game.ClickWhenReady("Close");
        game.ClickWhenReady("Adoption center");

        // Before the child has given it a name.
        game.ClickWhenReady("Adopt");
        game.ClickWhenReady("Earn tickets");
        game.RunUntilScene("LearningPath_Japan");
    }

    [Fact]
    public void A_child_whose_pets_can_not_be_read_is_led_back_and_pays_for_no_other_first_pet()
    {
        using var game = new GameHarness();
        Enter(game);
        game.ClickWhenReady("Adopt");
        game.Run(3);
        var tickets = Tickets;
        game.Home.Service.Troubles.Add(new Trouble { At = "Pet/EnumerateForProfile", RefusalCode = 1, Times = 2 });
        game.Click("Adopt");
        ComeBack();
        Enter(game);
        ComeBack();
        Enter(game);
        game.RunUntil(() => game.Find<ZivOzazGui>().NameInput.Value.Length > 0, what: "its pet");
        Assert.Equal(tickets, Tickets);

        void ComeBack()
        {
            game.RunUntilScene("LearningPath_Japan");
            game.ClickWhenReady("OK");
            game.Run(1);
        }
    }

    [Fact]
    public void A_child_sees_how_far_it_has_come_with_any_price()
    {
        using var game = new GameHarness();
        var row = new TicketRow { Size = new(430, 400) };
        foreach (var (cost, tickets, there, all) in new[] { (1, 0, 0, 1), (24, 7, 7, 24), (90, 9, 0.7f, 9), (90, 81, 8.3f, 9), (90, 90, 9, 9), (240, 36, 3.6f, 24) })
        {
            row.Show(cost, tickets);
            var drawn = row.Children.Select(static ticket => ticket.Need<TicketDrawing>().Share).ToArray();
            Assert.Equal((there, all), (drawn.Sum(), drawn.Length));
        }
    }

    [Fact]
    public void After_a_care_that_nobody_answers_the_child_can_go_on()
    {
        using var game = new GameHarness();
        Enter(game);
        Adopt(game);
        game.Run(3);

        // What is looked up after a meal, nobody has asked for.
        game.Home.Service.Troubles.Add(new Trouble { At = "Profile/Get/", RefusalCode = 1 });
        game.Click("Food");
        game.RunUntil(() => game.Find<ZivOzazGui>().Controls.Interactable && game.Network.Sent[^1].Url.Contains("Profile/Get/", StringComparison.Ordinal), what: "the end of the meal");
        game.Run(1);
        Assert.False(game.Reads("Something went wrong."));
        game.Home.Service.Troubles.Add(new Trouble { At = "Pet/Interact", RefusalCode = 118107, Times = 1 });
        var tickets = Tickets;
        game.Click("Food");
        game.RunUntil(() => !game.Find<ZivOzazGui>().Controls.Interactable);
        game.RunUntil(() => game.Find<ZivOzazGui>().Controls.Interactable, what: "the buttons");
        Assert.Equal(tickets, Tickets);
    }

    [Theory]
    [InlineData("2222", 0)]
    [InlineData("0000", 3)]
    [InlineData("1111", 2)]
    [InlineData("2211", 1)]
    [InlineData("0222", 1)]
    [InlineData("0022", 2)]
    [InlineData("0002", 1)]
    [InlineData("2?22", 1)]
    public void A_pet_feels_as_it_is_cared_for(string needs, int mood)
    {
        var pet = new PsInventory.ProfileInventoryItem
        {
            Details = new() { FoodStatus = needs[..1], WaterStatus = needs[1..2], PlayStatus = needs[2..3], CleanStatus = needs[3..] },
        };
        Assert.Equal(mood, new ZivOzazModel(null!).DeterminePetMood(pet));
    }

    /// <summary>To a child that can't read.</summary>
    private static void AssertTellsWhatItGives(GameHarness game, string care)
    {
        var name = care.ToLowerInvariant();
        Assert.True(IsHeard(game, name));
        Assert.Contains(game.Find(care).Branch(), node => node.Get<Image>()?.Sprite?.Name == $"zivozaz_{name}_icon");
    }

    [Fact]
    public void Who_looks_at_another_pet_in_the_middle_of_a_name_goes_on_typing()
    {
        using var game = new GameHarness();
        Enter(game);
        game.ClickWhenReady("New name");
        game.Type("Mo");
        game.Click("Next pet");
        game.Type("mo");
        Assert.Equal("Momo", game.Find("New name").Need<TextField>().Value);
    }

    private static bool IsHeard(GameHarness game, string line) => game.Sounds.Any(sound => sound.Clip == $"zivozaz_host_audio_{line}");

    private static int Tickets => GlobalContext.Need<AccountModel>().ProfileModel.ActiveProfile!.TicketsCount;

    private static void Enter(GameHarness game)
    {
        game.RunUntilScene("LearningPath_Japan");
        game.Run(1);
        GlobalContext.Need<Navigator>().PushNamed("ZivOzaz");
        game.RunUntilScene("ZivOzaz");
    }

    /// <summary>Only taps the green button, which writes a name first: the pet has it from then on.</summary>
    /// <returns>Its picture.</returns>
    private static string Adopt(GameHarness game)
    {
        game.ClickWhenReady("Adopt");
        game.RunUntil(() => IsHeard(game, "what_is_its_name"), what: "the question");
        Assert.True(game.Reads("What is your pet's name?"));
        game.RunUntil(() => game.Find("New name").Need<TextField>().Value.Length > 3, what: "a name");
        game.Run(1.5);
        var (name, picture) = (game.Find("New name").Need<TextField>().Value, game.Find<ZivOzazAdoptionCanvas>().PetTwoIndex.Sprite!.Name); // It can be seen.
        game.Click("Adopt");
        game.RunUntil(() => game.TryFind("Adopt") is null && game.Find<ZivOzazGui>().Controls.Interactable, what: "the new pet");
        game.RunUntil(() => game.Find<ZivOzazGui>().NameInput.Value == name, what: name);
        Assert.StartsWith($"zivozaz_{game.Find<PetSpine>().Node.Need<Skeleton>().Data.Name}_", picture, StringComparison.Ordinal);
        Assert.Contains(picture.Replace("_sprite", "", StringComparison.Ordinal), Assets.Unreleased); // It wears this coat.
        return picture;
    }
}
