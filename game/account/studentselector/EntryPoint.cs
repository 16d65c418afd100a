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
    private List<string> _shown = [];

    public required SelectorGui Gui { get; init; }

    /// <summary>For a child that isn't on the bench yet. Only grown-ups bring one.</summary>
    public required RoundButton AddButton { get; init; }

    protected override void OnStart()
    {
        var children = _profileModel.ChildProfiles;
        _shown = NamesOf(children);
        Gui.Initialize(children, _profileModel.ActiveProfileUuid, _loading.HideFull, OnConfirmClick);
        _profileModel.OnProfileInfoUpdated += ShowChange;
        AddButton.Clicked += () => Loop.Forget(AddChild(Token));
    }

    protected override void OnDestroy()
    {
        _profileModel.OnProfileInfoUpdated -= ShowChange;
        _parentGate.Release();
    }

    private static List<string> NamesOf(IEnumerable<PsProfile.ProfileObj> children) => [.. children.Select(static child => child.ProfileUuid)];

    /// <summary>The parents have hidden a child on their page, or brought one back.</summary>
    private void ShowChange(IReadOnlyDictionary<string, PsProfile.ProfileObj> family)
    {
        var children = _profileModel.ChildProfiles;
        if (!_shown.SequenceEqual(NamesOf(children)))
        {
            _shown = NamesOf(children);
            Gui.Show(children, _profileModel.ActiveProfileUuid);
        }
    }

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
