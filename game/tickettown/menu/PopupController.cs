using App.Audio;
using App.Loading;
using App.UI.Audio;
using App.UI.Buttons;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.Navigation;

namespace App.TicketTown.Menu.Scripts;

/// <summary>There are too few tickets: says so kindly, and shows the way to more of them.</summary>
public sealed class PopupController : Component
{
    private const string PathScene = "LearningPath_Bridge";
    private const string PathRoute = "LearningPathBridge";

    private readonly FlowGuard _guard = new();

    public required Navigator Navigator { get; init; }

    public required ILoadingScreen LoadingScreen { get; init; }

    public required IAudioPlayer AudioPlayer { get; init; }

    public required Popup Popup { get; init; }

    public required RoundButton NavigationButton { get; init; }

    public void ShowPopup()
    {
        Popup.Active = true;
        Loop.Forget(Explain(Token));
    }

    public void ClosePopup() => Loop.Forget(Popup.Hide(Token));

    /// <summary>Back to the path, from wherever the house was opened.</summary>
    public async Task GoToLearningPath()
    {
        await LoadingScreen.ShowFull(LoadingScreenType.DEFAULT).WaitAsync(Token);
        AudioPlayer.FadeOutBgm(1);
        try
        {
            Navigator.PopUntil(static page => $"{page}" == PathScene);
        }
        catch (InvalidOperationException)
        {
            // The house was opened by something else than the path.
            Navigator.PopAll();
            Navigator.PushNamed(PathRoute);
        }
    }

    protected override void OnCreate()
    {
        Popup.Background.Clicked += ClosePopup;
        Popup.CloseButton?.Clicked += ClosePopup;
        NavigationButton.Clicked += Go;
    }

    protected override void OnDestroy()
    {
        Popup.Background.Clicked -= ClosePopup;
        Popup.CloseButton?.Clicked -= ClosePopup;
        NavigationButton.Clicked -= Go;
    }

    private static async Task Explain(CancellationToken ct)
    {
        if (await Narrator.Say("voice_more_tickets", ct))
        {
            await Narrator.Say("voice_win_tickets", ct);
        }
    }

    private void Go() => Loop.Forget(_guard.Run(GoToLearningPath));
}
