/*
 * Checks which address ServerChoice puts into a BootstrapApi: that of a service on this computer
 * if StartOptions brings one, or else that of the game's own servers.
 */
using App.Core.Bootloader;
using App.Start;
using BuildVariant.Scripts;
using Kivo.Api;
using Zerin.Engine;

namespace Kivo.Tests.Core;

public sealed class ServerChoiceTests
{
    [Theory]
    [InlineData(true, "https://play.invalid")]
    [InlineData(false, "http://127.0.0.1:1")]
    public async Task Without_a_service_on_this_computer_only_the_games_own_servers_count(bool isAlone, string expected)
    {
        using var game = new JudgedGame(static devices => devices with
        {
            Folders = Folders.InMemory() with { Shipped = new DiskFolder(Path.Combine(AppContext.BaseDirectory, "shipped")) },
        });
        // Null stands for no local service; the finished task gives its address at once.
        StartOptions.Current = new()
        {
            Servers = isAlone ? null : Task.FromResult(ServerOverrides.At("http://", "127.0.0.1:1")),
        };
        // An address left in the preferences must win in neither case.
        Preferences.SetString("domain", "elsewhere.invalid");
        await BuildVariantSystem.Init();
        var servers = new BootstrapApi();

        await ServerChoice.FindEndpoints(servers);

        Assert.Equal(expected, servers.Scheme + servers.Domain);
    }
}
