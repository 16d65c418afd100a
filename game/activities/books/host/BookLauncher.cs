using Zerin.BookPlayer.V3.Interfaces;

namespace Zerin.BookPlayer.V3;

public sealed class BookLauncher(IECSSystemRunner runner, IECSBookPlayerUIViewController hud, IBookWrapper wrapper) : IBookLauncher
{
    private const double LeastSecondsRead = 0.99;

    public void LaunchBook(IBookPlayerConfiguration bookConfig) => hud.InitializeUIConfiguration(bookConfig);

    public void RemoveSystems(IEnumerable<ECSSystemRunner.ECSystems> systems) => runner.RemoveSystemsFromOrder(systems.Where(runner.SystemExistInOrder));

    public void AddSystem(ECSSystemRunner.ECSystems system)
    {
        if (!runner.SystemExistInOrder(system))
        {
            runner.AddSystemToOrder(system);
        }
    }

    public void AddSystem(ECSSystemRunner.ECSystems system, int index)
    {
        if (!runner.SystemExistInOrder(system))
        {
            runner.AddSystemToOrder(system, index);
        }
    }

    public void AdjustLayoutGroupOnSlider() => hud.AdjustLayoutGroupOnSlider();

    public void ToggleBookHud() => hud.TogglePeekabooHUD();

    public string GetCurrentActivitySessionMode() => wrapper.CurrentMode;

    public bool IsValidActivitySession() => wrapper.IsActivitySessionActive() && wrapper.PreviousTime > LeastSecondsRead && wrapper.CurrentMode.Length > 0;

    public void InitializeUI()
    {
        hud.TurnOnBookPlayerUI();
        hud.StartUIViewController();
    }

    public void DisableHUDAndInteractivity() => hud.DisableHUDAndInteractivity();

    public void EnableHUDAndInteractivity() => hud.EnableHUDAndInteractivity();
}
