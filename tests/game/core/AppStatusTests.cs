using App.OnAppStatusUpdate;
using App.ServerTime;
using Kivo.Server;
using Zerin.Engine;
using Zerin.State;

namespace Kivo.Tests.Core;

public sealed class AppStatusTests
{
    /// <summary>The desktop, whether the player comes or goes, the account's refusal, and whether the services hear of it.</summary>
    [Theory]
    [InlineData(PlatformKind.Windows, true, null, true)]
    [InlineData(PlatformKind.Windows, false, null, true)]
    [InlineData(PlatformKind.MacOS, true, null, true)]
    [InlineData(PlatformKind.MacOS, false, null, false)]
    [InlineData(PlatformKind.Windows, true, 123125, false)]
    public void Services_hear_that_the_player_is_back_once_the_family_is_known_again(PlatformKind desktop, bool comes, int? refusal, bool isTold)
    {
        using var game = new GameHarness(change: devices => devices with { Platform = new Platform(desktop) });
        game.RunUntilScene("LearningPath_Japan");
        game.Run(seconds: 3);
        game.Home.Service.Troubles.Add(new Trouble { At = "Account/Get/", RefusalCode = refusal });
        var earlier = CountRefreshes();
        var refreshes = 0;
        GlobalContext.Need<OnAppStatusUpdateService>().OnFocus += () => refreshes = CountRefreshes() - earlier;

        game.Focus(comes);
        game.Run(seconds: 3);
        game.RunUntilStill();

        Assert.Equal(isTold ? 2 : 0, refreshes);

        int CountRefreshes() => game.Network.Sent.Count(static sent =>
            sent.Url.EndsWith("Account/Get/init", StringComparison.Ordinal) || sent.Url.EndsWith("Profile/Get/init", StringComparison.Ordinal));
    }

    [Fact]
    public void The_servers_time_is_known_on_a_computer_whose_clock_is_wrong()
    {
        using var game = new GameHarness();
        game.RunUntilScene("LearningPath_Japan");

        Assert.True((DateTime.UtcNow - Time.UtcNow).Duration() > TimeSpan.FromDays(1));
        Assert.Equal(DateTime.UtcNow, GlobalContext.Need<TimeService>().GetAdjustedLocalTime(), TimeSpan.FromMinutes(5));
    }
}
