using App.Bootloader;
using App.Loading;
using Zerin.Engine;
using Zerin.State;

namespace Kivo.Tests;

/// <summary>
/// The real game against the real local service, played without window and waiting. It begins where the logo ends; run
/// on until the screen that a test is about.
/// </summary>
public class GameHarness : GameDriver
{
    private readonly TestHome? _ownHome;

    /// <param name="home">Where the game runs. Without one it gets a home of its own, in which nobody played before.</param>
    /// <param name="isInstant">Without the questions to the parents.</param>
    /// <param name="change">Puts other devices in the place of the usual ones.</param>
    public GameHarness(TestHome? home = null, bool isInstant = true, Func<Devices, Devices>? change = null)
        : this(home ?? new TestHome(), home is null, isInstant, change)
    {
    }

    private GameHarness(TestHome home, bool ownsHome, bool isInstant, Func<Devices, Devices>? change)
        : base(devices => (change ?? (static same => same))(devices with { Folders = home.Folders }))
    {
        Home = home;
        _ownHome = ownsHome ? home : null;
        GameSetup.Register();
        GameSetup.Begin(BootScene.Name, new StartOptions { Servers = Task.FromResult(home.Servers), IsInstant = isInstant });
    }

    public TestHome Home { get; }

    public void RunUntilScene(string name, double maxSeconds = 20) =>
        RunUntil(() => Scene.Active.Name == name, maxSeconds, $"the scene '{name}'");

    /// <summary>Waits until the loading screen is gone.</summary>
    public void Uncover()
    {
        RunUntil(static () => !GlobalContext.Need<ILoadingScreen>().IsFullLayoutUp(), 30, "the end of the loading screen");

        // It never just flashes up.
        Run(2);
    }

    public override void Dispose()
    {
        base.Dispose();
        _ownHome?.Dispose();
    }
}
