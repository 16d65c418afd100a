using App.Account;
using App.Audio;
using App.Loading;
using App.LoginRouting;
using App.Onboarding.Scripts.ProfileForm;
using App.ParentGate;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.StudentSelector.Scripts;

/// <summary>Lets another child play: with its own place on the path, its own tickets and its own language.</summary>
public sealed class EntryPoint : Component
{
    private const float FadeSeconds = 0.5f;

    private readonly ProfileModel _profileModel = GlobalContext.Need<AccountModel>().ProfileModel;
    private readonly ILoadingScreen _loading = GlobalContext.Need<ILoadingScreen>();

    private readonly ParentGateOpener _parentGate = new();

    public required SelectorGui Gui { get; init; }

    /// <summary>For a child that isn't on the bench yet. Only grown-ups bring one.</summary>
    public required RoundButton AddButton { get; init; }

    protected override void OnStart()
    {
        Gui.Initialize(_profileModel.ChildProfiles, _profileModel.ActiveProfileUuid, _loading.HideFull, OnConfirmClick);
        AddButton.Clicked += () => Loop.Forget(AddChild(Token));
    }

    protected override void OnDestroy() => _parentGate.Release();

    private async Task AddChild(CancellationToken ct)
    {
        if (await _parentGate.Ask().WaitAsync(ct))
        {
            await _loading.ShowFull(LoadingScreenType.DEFAULT).WaitAsync(ct);
            await ProfileForm.GetProfileInfo().WaitAsync(ct);
            GlobalContext.Need<Navigator>().PushNamed("Onboarding");
        }
    }

    private async Task OnConfirmClick(string profileUuid)
    {
        if (!_profileModel.ChangeProfile(profileUuid))
        {
            return;
        }

        GlobalContext.Need<IAudioPlayer>().FadeOutBgm(FadeSeconds);
        await _loading.ShowFull(LoadingScreenType.DEFAULT).WaitAsync(Token);
        await LoginRoutingService.SpeakLanguageOf(_profileModel).WaitAsync(Token);
        GlobalContext.Need<Navigator>().PushNamed("LearningPathBridge");
    }
}
