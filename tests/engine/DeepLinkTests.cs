/*
 * Starts games with and without links among their arguments and checks who hears of a link, which
 * addresses are opened outside, and how a full screen gives way to a browser. Links reach the
 * static DeepLinks.Received event during a step of the game, so the tests subscribe, step the
 * GameDriver and then look at what was heard. A later start is played by a worker thread while the
 * test's own thread keeps stepping the running game.
 */
namespace Zerin.Engine.Tests;

public sealed class DeepLinkTests
{
    [Fact]
    public void The_link_that_started_the_game_waits_for_a_listener()
    {
        using var game = new GameDriver(devices => devices with { Arguments = ["kivo://login?token=a%3D=&x"] });
        game.Step(3);
        var heard = new List<DeepLink>();
        // Three steps have gone by without a listener, so the link must have been kept.
        // Subscribing alone does not deliver it; the next steps do.
        DeepLinks.Received += heard.Add;
        Assert.Empty(heard);
        game.Step(2);
        var link = Assert.Single(heard);
        Assert.Equal("token=a%3D=&x", link.Query);
        // The query keeps its escapes, the parameters do not: a%3D= is what follows the first
        // equals sign and becomes a==, while x without a sign gets an empty text.
        Assert.Equal("a==", link.Parameters["token"]);
        Assert.Equal("", link.Parameters["x"]);
    }

    [Fact]
    public void Later_starts_bring_the_running_game_to_the_front_and_hand_it_their_links()
    {
        var id = $"test-{Guid.NewGuid():N}";
        Assert.Equal(Handover.NobodyThere, DeepLinks.HandToRunningGame(id, ["kivo://one"]));
        using var window = new PaintedWindow();
        using var game = new GameDriver(devices => devices with { Window = window });
        var heard = new List<string>();
        DeepLinks.Received += link => heard.Add(link.Address);
        // Throws at each link, after the good listener has noted it. The second start can only be
        // Taken if the first failure left the game listening.
        DeepLinks.Received += static _ => throw new InvalidOperationException("A listener that fails must not close the door.");
        DeepLinks.ListenToLaterStarts(id);
        foreach (var link in new[] { "kivo://one", "kivo://two" })
        {
            Assert.Equal(Handover.Taken, StartAgain(link));
            Assert.Contains(link, heard);
        }

        // With another argument in front, the start is still taken and calls the window a third
        // time, but the link is not passed on: three calls, two links.
        Assert.Equal(Handover.Taken, StartAgain("--scene", "kivo://three"));
        Assert.Equal((3, 2), (window.CallsToFront, heard.Count));

        // A game that hangs takes no step.
        Assert.Equal(Handover.NoAnswer, DeepLinks.HandToRunningGame(id, ["kivo://four"]));

        Handover StartAgain(params string[] arguments)
        {
            // The call blocks until the game answers, which it does in its steps. Made on this
            // thread, it would keep the game from stepping and end in NoAnswer.
            var start = Task.Run(() => DeepLinks.HandToRunningGame(id, arguments));
            Assert.True(SpinWait.SpinUntil(
                () =>
                {
                    game.Step();
                    return start.IsCompleted;
                },
                TimeSpan.FromSeconds(60)));
            return start.GetAwaiter().GetResult();
        }
    }

    [Theory]
    [InlineData("https://example.org/a?b=c", true)]
    [InlineData("file:///etc/passwd", false)]
    [InlineData("kivo://login", false)]
    [InlineData("calc.exe", false)]
    public void Only_web_pages_are_opened_outside_the_game(string address, bool opens)
    {
        using var game = new GameDriver();
        Loop.Forget(Application.OpenUrl(address));
        Assert.Equal(opens ? [address] : [], game.OpenedPages);
    }

    /// <summary>Whether the desktop hands the keyboard to the browser, and whether the player chooses a size meanwhile.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void A_game_on_the_whole_screen_makes_room_for_a_page_until_the_player_comes_back(bool takesFocus, bool choosesSize)
    {
        using var game = new GameDriver();
        Display.SetResolution(1920, 1080, fullScreen: true);
        Loop.Forget(Application.OpenUrl("https://example.org/"));
        Assert.False(Display.IsFullScreen);

        // The change of the window's size alone.
        game.Focus(false);
        game.Focus(true);
        game.Run(3);
        // Focus that goes and comes back at once is not taken for the player's return, nor is a
        // click three seconds later.
        game.Click(new System.Numerics.Vector2(500, 500));
        Assert.False(Display.IsFullScreen);

        if (choosesSize)
        {
            // Choosing a size meanwhile cancels the return to the full screen.
            Display.SetResolution(1280, 720, fullScreen: false);
        }

        if (takesFocus)
        {
            game.Focus(false);
            game.Run(60);
            Assert.False(Display.IsFullScreen);
            game.Focus(true);
        }
        else
        {
            // Where focus was never lost to a browser, a click has to tell that the player is
            // back. Thirteen seconds after the page was opened it counts; after three it did not.
            game.Run(10);
            game.Click(new System.Numerics.Vector2(500, 500));
        }

        game.Run(0.1);
        Assert.Equal(!choosesSize, Display.IsFullScreen);
    }
}
