using App.Bootloader;
using App.SplashScreen;
using Zerin.Engine;

namespace Kivo.Tests.Core;

public sealed class SplashTests
{
    [Theory]
    [InlineData(true, 2.4)]
    [InlineData(false, 0)]
    public void The_game_starts_after_the_logo_even_when_there_is_none(bool hasLogo, double seconds)
    {
        var shipped = hasLogo ? new DiskFolder(Path.Combine(AppContext.BaseDirectory, "logo")) : (Folder)new MemoryFolder();
        using var game = new GameDriver(devices => devices with { Folders = Folders.InMemory() with { Shipped = shipped } });
        GameSetup.Register();
        Scene.Load(0);
        game.Step();
        Assert.Equal(SplashScene.Name, Scene.Active.Name);

        game.RunUntil(() => Scene.Active.Name == BootScene.Name);

        Assert.True(Time.Now >= seconds, $"It was cut off after {Time.Now} seconds.");
    }
}
