namespace App.Loading;

/// <summary>The one cover of scene changes and long waits. A call out of turn does nothing.</summary>
public interface ILoadingScreen
{
    /// <summary>Covers everything, and is done when nothing behind can be seen any more.</summary>
    Task ShowFull(LoadingScreenType loadingScreenType);

    /// <summary>A small spinner over a screen that stays alive.</summary>
    void ShowIndicator();

    /// <summary>Is done when the cover is gone, which may take a moment: it never just flashes up.</summary>
    Task HideFull();

    void HideIndicator();

    /// <summary>True from the call that shows the cover to the one that hides it.</summary>
    bool IsFullLayoutUp();
}
