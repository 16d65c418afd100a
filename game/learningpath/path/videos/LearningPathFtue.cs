/*
 * Plays the introductory film, records in the profile that it was seen, and moves on to the path.
 * OnStart begins LoadVideo, which asks for the address and starts the player. The film's end, an
 * error in it and a missing address all lead to VideoDone, which lets one OpenPath run at a time.
 * OpenPath saves first and navigates afterwards.
 */
using App.Account;
using App.Loading;
using App.OnboardingVideoPlayer.Scripts;
using App.Utilities;
using Zerin.Engine;
using Zerin.Navigation;

namespace App.LearningPath.Scripts;

/// <summary>The first film of a child. When it has ended, or can't be shown, the path opens and never shows it again.</summary>
public sealed class LearningPathFtue : Component
{
    public const string SceneName = "LearningPath_Ftue";

    private bool _isDone;

    public required LearningPathBootstrapper Api { get; init; }

    public required ApiUrl Addresses { get; init; }

    public required AccountModel Account { get; init; }

    public required Navigator Navigator { get; init; }

    public required ILoadingScreen LoadingScreen { get; init; }

    public required NodeTemplate VideoTemplate { get; init; }

    protected override void OnStart() => Loop.Forget(LoadVideo(Token));

    private async Task LoadVideo(CancellationToken ct)
    {
        LoadingScreen.ShowIndicator();
        string url;
        try
        {
            // Cancelling gives up the wait, not the request itself. The filter below lets
            // cancellation pass, so a component that is going away doesn't open the path.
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
            LoadingScreen.HideIndicator();
        }

        var video = VideoTemplate.Instantiate<OnboardingVideo>();
        // The handlers are attached before Init, so nothing the player reports from then on is
        // missed.
        video.OnDone += VideoDone;
        video.OnErrorReceived += VideoDone;
        video.OnStarted += () => Loop.Forget(LoadingScreen.HideFull());
        video.Init(url, nameof(LearningPathFtue));
    }

    private async Task<string> GetVideoUrl()
    {
        var resources = await Api.GetResourceEnumerate();
        return Addresses.GetCdnUrl(resources.ContentPaths.ChildLpIntroVideo);
    }

    private void VideoDone()
    {
        // The player may report both an error and an end; only the first gets through, unless
        // saving fails and OpenPath clears the flag.
        if (!_isDone)
        {
            _isDone = true;
            Loop.Forget(OpenPath(Token));
        }
    }

    private async Task OpenPath(CancellationToken ct)
    {
        // The page is noted before the waiting starts, to be compared with the one on top
        // afterwards.
        var (profiles, page) = (Account.ProfileModel, Navigator.TopItem);
        try
        {
            await profiles
                .UpdateProfile(profiles.ActiveProfileUuid ?? "", details: new PsProfile.ProfileDetails { HasCompletedLpFtue = true })
                .WaitAsync(ct);
            // Fetches the profiles again once the update is through; if either request fails, the
            // path stays closed.
            await profiles.GetProfileInfoFromApi(Account.ProfileUuids).WaitAsync(ct);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            // The service says so in a popup; another tap on the button tries again.
            Log.Warning($"That the first film was seen could not be kept: {e.Message}");
            _isDone = false;
            return;
        }

        await LoadingScreen.ShowFull(LoadingScreenType.DEFAULT).WaitAsync(ct);
        // Someone may have left this page during the requests or the loading screen, and then the
        // path must not replace wherever they are now.
        if (Navigator.IsOn(page))
        {
            Navigator.PushAndReplaceNamed(UnitBridge.Route);
        }
    }
}
