using System.Numerics;
using App.Audio;
using App.ScoreScreen.Scripts;
using App.SequencingBites.Scripts.Core;
using App.SequencingBites.Scripts.Engine;
using App.SequencingBites.Scripts.Engine.Tutorial;
using App.SequencingBites.Scripts.Kivo;
using Kivo.Tests.Play;
using Zerin.Engine;
using Zerin.State;

namespace Kivo.Tests.Sequencing;

public sealed class SequencingTests
{
    private const int Game = 3800;

    [Fact]
    public void The_hand_shows_it_once_and_the_child_feeds_its_pet()
    {
        using var home = new TestHome();
        using (var game = new GameHarness(home))
        {
            var told = game.OpenActivity(Game);
            game.RunUntil(() => game.TryFind("Hand") is not null, 30, "the hand");

            // Who knows better than the hand is not kept from it, and nothing else can be moved.
            game.Drag("h", to: "Slot 0");
            game.RunUntil(() => game.Find("Slot 0").Need<ChipSlotController>().ContainsChip, what: "the tile in its slot");
            PlayToTheEnd(game);
            game.TakeStarsAndTickets();
            Assert.Equal(["tickets", "complete"], told);
            Assert.Empty(game.Faults);
        }

        using var tomorrow = new GameHarness(home);
        var toldLater = tomorrow.OpenActivity(Game);
        tomorrow.RunUntil(() => tomorrow.TryFind("c") is not null, 30, "the first round");
        Assert.Null(tomorrow.TryFind("Hand"));

        // Each of two equal tiles has a place of its own.
        tomorrow.RunUntil(() => SequencingSkill.DoNext(tomorrow) && tomorrow.TryFind("e") is not null, 60, "the second round");
        var tiles = tomorrow.Find<ChipsManager>().ChipViewControllers;
        Assert.Equal(3, tiles.Select(static tile => tile.Node.Position).Distinct().Count());

        // Whoever rests hears first what to do, and then the word.
        tomorrow.RunUntil(() => IsHeard("voice_lets_go"), 30, "what to do");
        Assert.False(IsHeard("voice_word_egg"));
        tomorrow.RunUntil(() => IsHeard("voice_word_egg"), 5, "the word");

        // What is written alike may sound different.
        tomorrow.RunUntil(() => !IsHeard("voice_word_egg"));
        var sounds = tomorrow.Find<ChipsManager>().ChipViewControllers.Where(static tile => tile.ChipTile.Text == "g").Select(tile =>
        {
            tomorrow.Click(tile.Node);
            tomorrow.Run(0.1);
            return tomorrow.Sounds.Single(static sound => sound.Group == "Voice").Clip;
        });
        Assert.Equal(["voice_word_cow", "voice_word_egg"], sounds);

        // The pet may eat alone.
        tomorrow.RunUntil(() => !SequencingSkill.DoNext(tomorrow) && IsHeard("sequencing_bites_food_thru_tube_audio"), 60, "the meal");
        tomorrow.Click("Back");
        tomorrow.RunUntil(() => toldLater.Contains("tickets"), 20, "the tickets");
        Assert.Contains("complete", toldLater);

        bool IsHeard(string clip) => tomorrow.Sounds.Any(sound => sound.Clip == clip);
    }

    [Fact]
    public void Who_rests_in_the_first_guided_round_is_reminded_and_who_pulls_early_is_not_shown_the_lever()
    {
        using var game = new GameHarness();
        game.OpenActivity(Game);
        game.RunUntil(() => Begins("lets_go"), 30, "what to do");
        game.RunUntil(() => !Begins("lets_go"), what: "the end of the line");
        game.RunUntil(() => Begins("lets_go"), 12, "the reminder");
        game.RunUntil(() => !Begins("lets_go"), what: "its end");
        game.Click("Hear again");
        game.Run(0.2);
        Assert.True(Begins("lets_go"));

        // The sound of the last tile is heard to its end, and only then the lever is asked for, once.
        game.RunUntil(() => SequencingSkill.DoNext(game) && game.Find<ChipsManager>().ChipSlotControllers.All(static slot => slot.ContainsChip), 30, "all tiles");
        var tile = game.Sounds.Single(static sound => sound.Group == "Voice");
        var word = Assets.Load<AudioClip>(tile.Clip);
        game.RunUntil(() => word.Result is not null);
        game.RunUntil(() => Begins("pull_the_lever"), 5, "the lever's line");
        Assert.True(Time.Now - tile.StartedAt >= word.Result!.Length, "The word of the tile was cut off.");
        word.Release();
        game.Click("Lever");
        game.RunUntil(() => game.TryFind("c") is not null, 20, "the first round");
        Assert.Null(game.TryFind("Hand"));

        bool Begins(string line) => game.Sounds.Any(sound => sound.Group == "Voice" && sound.Clip.Contains(line, StringComparison.Ordinal));
    }

    [Fact]
    public void Each_thing_that_the_hand_shows_is_asked_for_and_what_the_machine_does_itself_is_not()
    {
        using var game = new GameHarness();
        game.OpenActivity(Game);
        game.RunUntil(() => game.TryFind("Hand") is not null, 30, "the hand");
        var step = new LpSequencingBites.TutorialStep
        {
            Events = { Event("fill_machine_with_tiles", 0), Event("target_slot", 1), Event("tile_drag", 1), Event("target_slot", 0), Event("highlight_Lever") },
        };
        var model = new SequencingBitesDataModel(new() { Game = new() { Pet = new() { ColorOptions = { "red" } }, Tutorial = new() { Steps = { step } } } });
        var steps = new DataModelTutorialAdapter(game.Find<ChipsManager>(), model, static _ => AudioClip.FromSamples("voice", new float[48], 48000)).Generate(GlobalContext.Need<IAudioPlayer>());
        Assert.Equal([null, "voice", "voice"], steps.Components.Select(static component => component.AudioClip?.Name));

        static LpSequencingBites.TutorialStepEvent Event(string key, params int[] indexes) => new() { ActionKey = key, Indexes = { indexes } };
    }

    [Fact]
    public void A_wrong_tile_goes_home_and_the_next_try_is_easier()
    {
        using var game = new GameHarness();
        game.OpenActivity(Game);
        game.RunUntil(() => game.TryFind("Hand") is not null, 30, "the hand");
        PlayUntil(game, "x", "the first round");

        // "ow" is wider than "c", but no slot tells where it belongs; its own makes room for it.
        var slots = game.Find<ChipsManager>().ChipSlotControllers;
        Assert.Single(slots.Select(static slot => slot.Width).Distinct());
        game.RunUntil(() => Move(game, "x", "Slot 0") && Move(game, "ow", "Slot 1"), 20, "two tiles");
        Assert.All(slots, static slot => Assert.Equal(slot.Chip?.Width, slot.Width));
        game.ClickWhenReady("Lever");
        game.RunUntil(() => game.TryFind("x") is null, 20, "the easier round");
        Assert.Equal("c", game.Find("Slot 0").Need<ChipSlotController>().Chip?.ChipTile.Text);

        // A lever can't make up for a tile.
        game.Run(3);
        game.ClickWhenReady("Lever");
        game.Run(1);
        Assert.False(game.Find("Slot 1").Need<ChipSlotController>().ContainsChip);

        PlayToTheEnd(game);

        // A word of the round can be fed once more.
        game.ClickWhenReady("Play it again");
        game.RunUntil(() => game.TryFind("Done") is null && game.TryFind("Lever") is not null, 20, "the word's round");
        PlayToTheEnd(game);
        game.TakeStarsAndTickets();
    }

    [Fact]
    public void Only_the_tiles_of_the_right_answer_light_up()
    {
        using var game = new GameHarness();
        game.OpenActivity(Game);
        PlayUntil(game, "x", "the first round");
        var tiles = game.Find<ChipsManager>().ChipViewControllers;
        game.RunUntil(() => Move(game, "c", "Slot 0") && Move(game, "ow", "Slot 1"), 20, "the word");
        game.ClickWhenReady("Lever");
        game.RunUntil(() => Lit().Count() > 1, 20, "the lights");
        Assert.Equal(["c", "ow"], Lit().Order());

        IEnumerable<string> Lit() => tiles.Where(static tile => tile.Node.Children.First(static part => part.Name == "Rim").Need<SpriteRenderer>().Colour == ColorSettings.CorrectFeedbackColor)
            .Select(static tile => tile.ChipTile.Text);
    }

    [Fact]
    public void Words_that_read_alike_fit_into_each_others_places_and_the_whole_sentence_is_written_as_it_should_be()
    {
        using var game = new GameHarness();
        game.OpenActivity(3801);
        PlayUntil(game, "The", "the first round");
        game.RunUntil(() => Move(game, "the", "Slot 0") && Move(game, "The", "Slot 3"), 20, "both tiles");
        var slots = game.Find<ChipsManager>().ChipSlotControllers;
        game.RunUntil(
            () =>
            {
                Assert.DoesNotContain(game.Sounds, static sound => sound.Clip == "voice_almost");
                SequencingSkill.DoNext(game);
                return slots.Select(static slot => slot.Chip?.Node.Name).SequenceEqual(["The", "hen", "likes", "the", "egg."]);
            },
            60, "the sentence");
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(3, 2)]
    [InlineData(4, 2)]
    public void Five_rounds_are_worth_the_nearest_number_of_stars(int right, int stars)
    {
        using var game = new JudgedGame();
        var rounds = Enumerable.Range(0, 5).Select(static _ => new LpSequencingBites.Round { Feedback = new() });
        var model = new SequencingBitesDataModel(new() { Game = new() { Pet = new() { ColorOptions = { "any" } }, Rounds = { rounds } } });
        for (var round = 0; round < 5; round++)
        {
            model.StartRound(round, -1);
            model.CountAnswer(isRight: round < right);
        }

        Assert.Equal(stars, model.Stars);
    }

    private static bool Move(GameHarness game, string tile, string slot)
    {
        if (!game.Find(slot).Need<ChipSlotController>().ContainsChip)
        {
            game.Drag(tile, to: slot);
        }

        return game.Find(slot).Need<ChipSlotController>().ContainsChip;
    }

    private static void PlayToTheEnd(GameHarness game) => PlayUntil(game, "Done", "the stars");

    private static void PlayUntil(GameHarness game, string name, string what) => game.RunUntil(
        () =>
        {
            if (game.TryFind(name) is null)
            {
                SequencingSkill.DoNext(game);
            }

            return game.TryFind(name) is not null;
        },
        240, what);
}

internal sealed class SequencingSkill : ISkill
{
    public bool Use(GameDriver game) => Scene.FindAll<SequencingBitesActivity>().Any() && game.TryFind("Done") is null && DoNext(game);

    /// <summary>Puts the next tile where it belongs, or pulls the lever.</summary>
    public static bool DoNext(GameDriver game)
    {
        game.Run(0.3);
        if (Scene.FindAll<ChipsManager>().FirstOrDefault() is not { ChipSlotControllers.Count: > 0 } chips || Scene.FindAll<ScoreScreenController>().Any(static screen => screen.Node.ActiveInTree))
        {
            return false;
        }

        if (chips.FindSuggestion() is { } next)
        {
            game.Drag(next.Chip.Node, next.Slot.Node);
            return next.Slot.ContainsChip; // Not while the machine is still speaking.
        }

        if (chips.ChipSlotControllers.Any(static slot => !slot.ContainsChip))
        {
            // Something lies where it doesn't belong. One after the other is taken out.
            var placed = chips.ChipViewControllers.Where(static chip => chip is { IsChipSlotted: true, IsFixed: false }).ToArray();
            game.Drag(GameDriver.PlaceOf(placed[(int)Time.Now % placed.Length].Node), Screen.Size * new Vector2(0.5f, 0.05f));
        }
        else if (Scene.FindAll<LeverController>().Any(static lever => lever.IsTappable) || game.TryFind("Hand") is not null)
        {
            game.Click("Lever");
        }
        else
        {
            return false; // The machine looks at the answer.
        }

        return true;
    }
}
