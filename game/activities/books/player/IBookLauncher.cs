namespace Zerin.BookPlayer.V3.Interfaces;

/// <summary>Starts a way to read.</summary>
public interface IBookLauncher
{
    void LaunchBook(IBookPlayerConfiguration bookConfig);

    void RemoveSystems(IEnumerable<ECSSystemRunner.ECSystems> systems);

    void AddSystem(ECSSystemRunner.ECSystems system);

    void AddSystem(ECSSystemRunner.ECSystems system, int index);

    void AdjustLayoutGroupOnSlider();

    void ToggleBookHud();

    string GetCurrentActivitySessionMode();

    /// <summary>An earlier reading can be gone on with.</summary>
    bool IsValidActivitySession();

    void InitializeUI();

    void DisableHUDAndInteractivity();
}
