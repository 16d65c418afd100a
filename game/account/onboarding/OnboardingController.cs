using App.Account;
using App.Audio;
using App.Core.Utilities;
using App.Loading;
using App.OnboardingVideoPlayer.Scripts;
using App.Utilities;
using BuildVariant.Scripts;
using Zerin.Engine;
using Zerin.Navigation;
using Form = App.Onboarding.Scripts.ProfileForm.ProfileForm;
using List = App.Onboarding.Scripts.ProfileList.ProfileList;

namespace App.Onboarding.Scripts;

/// <summary>
/// Brings a new family to the learning path: a film for the parents, then the children, of whom one is picked to play.
/// In the frictionless variant nobody is asked anything.
/// </summary>
public sealed class OnboardingController : Component
{
    private const string LearningPathBridge = "LearningPathBridge";
    private const string GenericError = "GenericError";
    private const float FadeSeconds = 0.5f;

    private Task<OnboardingDataModel>? _model;
    private OnboardingVideo? _onboardingVideo;
    private bool _isPicked;

    public required AccountModel Account { get; init; }

    public required ApiUrl Addresses { get; init; }

    public required Navigator Navigator { get; init; }

    public required ILoadingScreen LoadingScreen { get; init; }

    public required IAudioPlayer AudioPlayer { get; init; }

    public required ExistingUserPopup ExistingUserPopup { get; init; }
    public required NodeTemplate OnboardingVideo { get; init; }
    public required List ProfileList { get; init; }
    public required Form ProfileForm { get; init; }

    protected override void OnStart()
    {
        ExistingUserPopup.OnDone += ExistingUserPopupDone;
        ProfileList.OnAddProfile += AddProfile;
        ProfileList.OnPickProfile += PickProfileDone;
        ProfileForm.OnDone += ShowNewChild;
        ProfileForm.OnBack += LeaveForm;
        Loop.Forget(Begin(Token));
    }

    private async Task Begin(CancellationToken ct)
    {
        await SmartOrientation.WaitForOrientation(ScreenOrientation.LandscapeLeft).WaitAsync(ct);
        if (Account.OnboardingComplete)
        {
            // The family knows the film, and has come for one more child.
            Loop.Forget(LoadingScreen.HideFull());
            AddProfile();
            return;
        }

        if (BuildVariantSystem.Config.FrictionlessOnboarding && !Account.IsLegacyAccount)
        {
            // Nothing is shown, so the loading screen stays until the child is on the path.
            await PerformFrictionlessOnboarding(ct);
            return;
        }

        _model = InitModelData();
        if (Account.IsLegacyAccount)
        {
            Loop.Forget(LoadingScreen.HideFull());
            LoadExistingUserPopup();
        }
        else
        {
            await LoadOwnerVideo(ct);
        }
    }

    private async Task PerformFrictionlessOnboarding(CancellationToken ct)
    {
        // A start that was cut off before its end has left its child behind.
        var child = Account.ProfileModel.ActiveProfileUuid ?? await ProfileForm.CreateDefaultProfile().WaitAsync(ct);
        if (child is not null)
        {
            await Form.GetProfileInfo(Account).WaitAsync(ct);
            if (await ProfileList.DirectlyPickProfile(child).WaitAsync(ct))
            {
                return;
            }
        }

        Navigator.PushAndReplaceNamed(GenericError);
    }

    private async Task<OnboardingDataModel> InitModelData()
    {
        var path = await new OnboardingBootstrapper(Account).GetVideoUrl();
        return new OnboardingDataModel(Addresses.GetCdnUrl(path));
    }

    private void LoadExistingUserPopup() => ExistingUserPopup.Node.Active = true;

    private void ExistingUserPopupDone()
    {
        ExistingUserPopup.Node.Active = false;
        Loop.Forget(LoadOwnerVideo(Token));
    }

    private async Task LoadOwnerVideo(CancellationToken ct)
    {
        LoadingScreen.ShowIndicator();
        OnboardingDataModel model;
        try
        {
            model = await (_model ?? InitModelData()).WaitAsync(ct);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Warning($"Nobody knows where the film for parents is; it is left out: {e.Message}");
            LoadProfileList();
            return;
        }
        finally
        {
            LoadingScreen.HideIndicator();
        }

        _onboardingVideo = OnboardingVideo.Instantiate<OnboardingVideo>();
        _onboardingVideo.OnStarted = () => Loop.Forget(LoadingScreen.HideFull());
        _onboardingVideo.OnDone = OwnerVideoDone;
        _onboardingVideo.OnErrorReceived = OwnerVideoDone;
        _onboardingVideo.Init(model.ParentVideoUrl, "OnboardingVideo");
    }

    private void OwnerVideoDone()
    {
        // A film that is skipped at its very end is over twice.
        if (_onboardingVideo is not null)
        {
            UnloadOwnerVideo();
            LoadProfileList();
        }
    }

    private void UnloadOwnerVideo()
    {
        _onboardingVideo?.Leave();
        _onboardingVideo = null;
    }

    private void LoadProfileList()
    {
        Loop.Forget(LoadingScreen.HideFull()); // Still there when the film was left out.
        ProfileList.Node.Active = true;
    }

    private void AddProfile()
    {
        ProfileList.Node.Active = false;
        ProfileForm.Node.Active = true;
    }

    private void ShowNewChild()
    {
        ProfileList.HasNewChild = true;
        LeaveForm();
    }

    private void LeaveForm()
    {
        ProfileForm.Node.Active = false;
        LoadProfileList();
    }

    private void PickProfileDone()
    {
        if (!_isPicked)
        {
            _isPicked = true;
            Loop.Forget(GoToPath(Token));
        }
    }

    private async Task GoToPath(CancellationToken ct)
    {
        AudioPlayer.FadeOutBgm(FadeSeconds);

        // The next scene only loads data and shows nothing.
        await LoadingScreen.ShowFull(LoadingScreenType.DEFAULT).WaitAsync(ct);
        Navigator.PushAndReplaceNamed(LearningPathBridge);
    }
}
