using App.Account;
using App.Loading;
using App.OnboardingVideoPlayer.Scripts;
using App.Utilities;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.LearningPath.Scripts;

/// <summary>The first film of a child. When it has ended, or can't be shown, the path opens and never shows it again.</summary>
public sealed class LearningPathFtue : Component
{
    public const string SceneName = "LearningPath_Ftue";

    private AccountModel _account = null!; // These three are found when it starts.
    private Navigator _navigator = null!;
    private ILoadingScreen _loadingScreen = null!;
    private bool _isDone;

    public required NodeTemplate VideoTemplate { get; init; }

    protected override void OnStart()
    {
        var services = GlobalContext.Context;
        _account = services.Need<AccountModel>();
        _navigator = services.Need<Navigator>();
        _loadingScreen = services.Need<ILoadingScreen>();
        Loop.Forget(LoadVideo(Token));
    }

    private async Task LoadVideo(CancellationToken ct)
    {
        _loadingScreen.ShowIndicator();
        string url;
        try
        {
            url = await GetVideoUrl().WaitAsync(ct);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Warning($"Nobody knows where the first film is; it is left out: {e.Message}");
            VideoDone();
            return;
        }
        finally
        {
            _loadingScreen.HideIndicator();
        }

        var video = VideoTemplate.Instantiate<OnboardingVideo>();
        video.OnDone += VideoDone;
        video.OnErrorReceived += VideoDone;
        video.OnStarted += () => Loop.Forget(_loadingScreen.HideFull());
        video.Init(url, nameof(LearningPathFtue));
    }

    private static async Task<string> GetVideoUrl()
    {
        var resources = await new LearningPathBootstrapper().GetResourceEnumerate();
        return GlobalContext.Need<ApiUrl>().GetCdnUrl(resources.ContentPaths.ChildLpIntroVideo);
    }

    private void VideoDone()
    {
        if (!_isDone)
        {
            _isDone = true;
            Loop.Forget(OpenPath(Token));
        }
    }

    private async Task OpenPath(CancellationToken ct)
    {
        var (profiles, page) = (_account.ProfileModel, _navigator.TopItem);
        try
        {
            await profiles
                .UpdateProfile(profiles.ActiveProfileUuid ?? "", details: new PsProfile.ProfileDetails { HasCompletedLpFtue = true })
                .WaitAsync(ct);
            await profiles.GetProfileInfoFromApi(_account.ProfileUuids).WaitAsync(ct);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            // The service says so in a popup; another tap on the button tries again.
            Log.Warning($"That the first film was seen could not be kept: {e.Message}");
            _isDone = false;
            return;
        }

        await _loadingScreen.ShowFull(LoadingScreenType.DEFAULT).WaitAsync(ct);
        if (_navigator.IsOn(page))
        {
            _navigator.PushAndReplaceNamed(UnitBridge.Route);
        }
    }
}
