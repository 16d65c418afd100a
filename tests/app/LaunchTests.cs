/*
 * Splits each command line at its spaces, dropping empty words, and checks the window size that
 * LaunchOptions.Read finds: null without --window, 1280 by 720 when no size follows.
 */
using Kivo.Desktop;

namespace Kivo.Tests;

public sealed class LaunchTests
{
    [Theory]
    [InlineData("", null, null)]
    [InlineData("--window", 1280, 720)]
    [InlineData("--window --instant", 1280, 720)]
    [InlineData("--instant --window 1600x900 --tools", 1600, 900)]
    public void A_window_is_as_wide_and_high_as_was_asked_for(string switches, int? width, int? height)
    {
        var size = LaunchOptions.Read(switches.Split(' ', StringSplitOptions.RemoveEmptyEntries)).WindowSize;
        Assert.Equal((width, height), (size?.Width, size?.Height));
    }
}
