/*
 * Starts the game from its first scene and checks that the splash comes first, is still there in
 * the boot scene and goes away by itself, with a logo not before a second has passed.
 */
using App.Bootloader;
using App.SplashScreen;
using App.Start;
using Zerin.Engine;

namespace Kivo.Tests.Core;

public sealed class SplashTests
{
    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void The_game_starts_behind_the_logo_which_plays_to_its_end_if_there_is_one(bool hasLogo, double seconds)
    {
        // An empty folder stands for a game without a logo, which may go on at once.
        var shipped = hasLogo ? new DiskFolder(Path.Combine(AppContext.BaseDirectory, "logo")) : (Folder)new MemoryFolder();
        using var game = new JudgedGame(devices => devices with { Folders = Folders.InMemory() with { Shipped = shipped } });
        GameSetup.Register();
        Scene.Load(0);
        game.Step();
        Assert.Equal(SplashScene.Name, Scene.Active.Name);

        game.RunUntil(() => Scene.Active.Name == BootScene.Name);
        Assert.NotNull(Scene.Find("Splash"));
        game.RunUntil(() => Scene.Find("Splash") is null);

        Assert.True(Time.Now >= seconds, $"It was cut off after {Time.Now} seconds.");
    }
}
