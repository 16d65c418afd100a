namespace App.OnAppStatusUpdate;

/// <summary>
/// Tells when the player comes back to the game and when the game ends. A component that listens takes itself out when
/// it is destroyed; services stay until the next restart drops them all.
/// </summary>
public class OnAppStatusUpdateService
{
    public event Action? OnFocus;

    public event Action? OnApplicationQuit;

    public void UpdateOnFocus() => OnFocus?.Invoke();

    public void UpdateOnAppQuit() => OnApplicationQuit?.Invoke();
}
