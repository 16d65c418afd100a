/*
 * Lets a window, a listener of a text field and a listener of the game's end throw, and checks
 * that the game carries on and logs each reason. BrokenWindow fails at each picture, the clicks
 * and Quit set off the other two, and the driver's errors are searched at the end.
 */
namespace Zerin.Engine.Tests;

public sealed class GuardTests
{
    [Fact]
    public void Whatever_fails_the_game_goes_on_and_says_what_happened()
    {
        using var driver = new GameDriver(static devices => devices with { Window = new BrokenWindow() });
        var field = new TextField { Label = new Label() };
        field.Ended += static _ => throw new InvalidOperationException("nobody takes the name");
        new UiNode("Hud", new Canvas()) { Children = { new UiNode("Name", field), new UiNode("Other", new Button()) { At = new(300, 0) } } }.SetParent(null);
        driver.Game.Quitting += static () => throw new InvalidOperationException("no last words");
        var isTold = false;
        // Added after the listener that throws, so it is told only if that failure does not end
        // the round.
        driver.Game.Quitting += () => isTold = true;

        driver.Step();
        driver.Click("Name");
        // Clicking elsewhere takes the focus from the field, which raises Ended and with it the
        // second failure.
        driver.Click("Other");
        driver.Step();
        driver.Quit();
        Assert.True(isTold);
        foreach (var reason in new[] { "the screen is gone", "nobody takes the name", "no last words" })
        {
            Assert.Contains(driver.Errors, error => error.Text.Contains(reason, StringComparison.Ordinal));
        }
    }

    private sealed class BrokenWindow : IWindow
    {
        public (int Width, int Height) PixelSize => (1920, 1080);

        public void Open() { }

        public void ReadInput(InputState input) { }

        public void Show(PictureMaker pictures) => throw new InvalidOperationException("the screen is gone");

        public void WaitForNextFrame(double seconds) { }

        public void Dispose() { }
    }
}
