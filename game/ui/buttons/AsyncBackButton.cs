using System.Numerics;
using App.Loading;
using App.Pressable.Scripts.Interfaces;
using App.UI.Buttons;
using Zerin.Engine;
using Zerin.Navigation;

namespace App.BackBttn;

/// <summary>Covers the screen before it leaves the scene.</summary>
public sealed class AsyncBackButton : Component, IPressable
{
    private readonly FlowGuard _guard = new();

    public event Action? OnPressed;

    public required Navigator Navigator { get; init; }

    public required ILoadingScreen LoadingScreen { get; init; }

    public required Button Button { get; init; }

    /// <summary>What the scene wants to finish first.</summary>
    public BeforeLoadingScreenDelegate? BeforeLoadingScreen { get; set; }

    public void Press() => Loop.Forget(_guard.Run(Leave));

    public void Show() => Node.Active = true;

    public void Hide() => Node.Active = false;

    public void SetPosition(Vector3 position) => Button.Node.Position = position;

    protected override void OnStart()
    {
        Button.LeadsAway = true;
        Button.Clicked += Press;
    }

    protected override void OnDestroy() => Button.Clicked -= Press;

    private async Task Leave()
    {
        if (BeforeLoadingScreen is { } finish)
        {
            await finish().WaitAsync(Token);
        }

        OnPressed?.Invoke();
        await LoadingScreen.ShowFull(LoadingScreenType.DEFAULT).WaitAsync(Token);

        // When the game begins again in this very step, there is nothing left to go back to.
        if (Navigator.Count > 0)
        {
            Navigator.Pop();
        }

        Hide();
    }
}
