using App.Account;
using App.Account.Children;
using App.Audio;
using App.Loading;
using App.LoginRouting;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.Navigation;

namespace App.StudentSelector.Scripts;

/// <summary>Lets another child play: with its own place on the path, its own tickets and its own language.</summary>
public sealed class EntryPoint : Component
{
    private const float FadeSeconds = 0.5f;

    public required AccountModel Account { get; init; }

    public required Navigator Navigator { get; init; }

    public required ILoadingScreen LoadingScreen { get; init; }

    public required IAudioPlayer AudioPlayer { get; init; }

    public required SelectorGui Gui { get; init; }

    public required NewChild NewChild { get; init; }

    /// <summary>For a child that isn't on the bench yet.</summary>
    public required RoundButton AddButton { get; init; }

    private ProfileModel Family => Account.ProfileModel;

    /// <summary>Whoever taps the green button at once goes on as this child.</summary>
    private string? Preselected => Family.IsPlayerUnknown ? null : Family.ActiveProfileUuid;

    protected override void OnStart()
    {
        Gui.Initialize(Family.ChildProfiles, Preselected, LoadingScreen.HideFull, OnConfirmClick);
        Family.OnChildrenChanged += ShowChildren;
        AddButton.Clicked += () => Loop.Forget(NewChild.Bring(Token));
    }

    protected override void OnDestroy()
    {
        Family.OnChildrenChanged -= ShowChildren;
        NewChild.Release();
    }

    private void ShowChildren() => Gui.Show(Family.ChildProfiles, Preselected);

    private async Task OnConfirmClick(string profileUuid)
    {
        if (!Family.ChangeProfile(profileUuid))
        {
            return;
        }

        AudioPlayer.FadeOutBgm(FadeSeconds);
        await LoadingScreen.ShowFull(LoadingScreenType.DEFAULT).WaitAsync(Token);
        await LoginRoutingService.SpeakLanguageOf(Family).WaitAsync(Token);
        Navigator.PushNamed("LearningPathBridge");
    }
}
