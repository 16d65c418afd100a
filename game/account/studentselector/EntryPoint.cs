using App.Account;
using App.Audio;
using App.Loading;
using App.LoginRouting;
using App.Onboarding.Scripts.ProfileForm;
using App.UI.Kit;
using App.UI.ParentGate;
using Zerin.Engine;
using Zerin.Navigation;

namespace App.StudentSelector.Scripts;

/// <summary>Lets another child play: with its own place on the path, its own tickets and its own language.</summary>
public sealed class EntryPoint : Component
{
    private const float FadeSeconds = 0.5f;

    private readonly ParentGateOpener _parentGate = new();

    public required AccountModel Account { get; init; }

    public required Navigator Navigator { get; init; }

    public required ILoadingScreen LoadingScreen { get; init; }

    public required IAudioPlayer AudioPlayer { get; init; }

    public required SelectorGui Gui { get; init; }

    /// <summary>For a child that isn't on the bench yet. Only grown-ups bring one.</summary>
    public required RoundButton AddButton { get; init; }

    private ProfileModel Family => Account.ProfileModel;

    protected override void OnStart()
    {
        Gui.Initialize(Family.ChildProfiles, Family.ActiveProfileUuid, LoadingScreen.HideFull, OnConfirmClick);
        Family.OnChildrenChanged += ShowChildren;
        AddButton.Clicked += () => Loop.Forget(AddChild(Token));
    }

    protected override void OnDestroy()
    {
        Family.OnChildrenChanged -= ShowChildren;
        _parentGate.Release();
    }

    private void ShowChildren() => Gui.Show(Family.ChildProfiles, Family.ActiveProfileUuid);

    private async Task AddChild(CancellationToken ct)
    {
        if (await _parentGate.Ask().WaitAsync(ct))
        {
            await LoadingScreen.ShowFull(LoadingScreenType.DEFAULT).WaitAsync(ct);
            await ProfileForm.GetProfileInfo(Account).WaitAsync(ct);
            Navigator.PushNamed("Onboarding");
        }
    }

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
