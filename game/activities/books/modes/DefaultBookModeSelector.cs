using Zerin.BookPlayer.V3.Interfaces;
using Zerin.TorvikIoc.Core.V1;
using Zerin.UIServices.V1.Core;
using Zerin.UIServices.V1.Interfaces;

namespace Zerin.BookPlayer.V3;

/// <summary>No menu, for hosts that offer no choice: the book opens, and the child reads alone.</summary>
public sealed class DefaultBookModeSelector : ViewController<ECSBookPlayerActionPageView>, IBookModeSelector
{
    [Inject]
    private IBookLauncher Launcher { get; set; } = null!; // The container fills both.

    [Inject]
    private IECSBookModelController Model { get; set; } = null!;

    public override void OnViewSetup(IView view)
    {
        base.OnViewSetup(view);
        View.SetActionPageActive(false);
        Launcher.RemoveSystems([ECSSystemRunner.ECSystems.HIGHLIGHT, ECSSystemRunner.ECSystems.AUDIO, ECSSystemRunner.ECSystems.ANIMATION]);
        Launcher.AdjustLayoutGroupOnSlider();
        Launcher.LaunchBook(BookPlayerConfiguration.ICanRead);
        Model.MoveBookToPlayModePosition();
        Launcher.InitializeUI();
        Launcher.ToggleBookHud();
    }
}
