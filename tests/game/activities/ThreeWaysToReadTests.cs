using System.Numerics;
using BookPlayer.Scripts.Bookplayer;
using Zerin.BookPlayer.V3;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.Engine;
using Zerin.TorvikIoc.Core.V1;

namespace Kivo.Tests.Books;

/// <summary>Hosts that offer three ways to read, with the reading position of a child that was here before, or no choice.</summary>
public sealed class ThreeWaysToReadTests
{
    [Fact]
    public void A_child_that_comes_back_is_read_to_from_where_it_was()
    {
        using var game = new GameHarness();
        game.OpenActivity(3200);
        var services = Choose<ECSBookPlayerActionPageViewController>(game);

        // The voice is asked for when the book is built, before the menu.
        var wrapper = services.Resolve<IBookWrapper>();
        ((Binding)services.GetBinding(typeof(IECSBookPlayerAudioController), null)!).Resolved =
            (_, _, _) => wrapper.StorePayloadValues(new(Guid.NewGuid(), SessionDetails: new("7.7", "read_to_me")));
        game.Uncover();

        var clock = game.Find<ECSTimelineController>();
        game.RunUntil(() => clock.GetTimeValue() > 8, what: "the second page");
        Assert.Contains(game.Sounds, static sound => sound is { Clip: "2.ogg", Group: "Voice" });

        game.Click(Screen.Size / 2);
        game.Run(1);
        var (replay, bar) = ((UiNode)game.Find("Replay"), (UiNode)game.Find("TimelineSlider"));
        Assert.InRange(replay.WorldCorners().Max(static corner => corner.X), 0, bar.WorldCorners().Min(static corner => corner.X));
        game.Click(replay);
        game.RunUntil(() => clock.GetTimeValue() < 7.8, 3, "the page once more");
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void Without_a_choice_the_book_opens_and_a_child_turns_its_silent_pages()
    {
        using var game = new GameHarness();
        game.OpenActivity(3200);
        Choose<DefaultBookModeSelector>(game);
        game.Uncover();
        game.Run(3);
        var clock = game.Find<ECSTimelineController>();
        Assert.InRange(clock.GetTimeValue(), 3, 4); // On the first pages, for as long as the child likes.
        game.Click(new Vector2(1500, 500));
        game.RunUntil(() => clock.GetTimeValue() > 7, 3, "the next pages");
        Assert.DoesNotContain(game.Sounds, static sound => sound.Group == "Voice");
        Assert.Empty(game.Errors);
    }

    private static Container Choose<T>(GameHarness game) where T : IBookModeSelector
    {
        var services = (Container)game.Find<BookPlayerContext>().Services;
        services.Dissolve(typeof(IBookModeSelector));
        services.Bind<IBookModeSelector>().To<T>().AsSingleton();
        return services;
    }
}
