using App.Account;
using App.LearningPath.Path.Scenes;
using App.LearningPath.Scripts;
using App.Loading;
using App.OnAppStatusUpdate;
using App.Utilities;

namespace App.LearningPath.Path.Videos;

/// <summary>The films on the way: one before each world, and one after the last.</summary>
public sealed class PathFilms(
    LearningPathModel unit,
    ProfileModel family,
    LearningPathBootstrapper api,
    ApiUrl addresses,
    ILoadingScreen loadingScreen,
    OnAppStatusUpdateService appStatus)
{
    private const string LastFilm = "the_end";

    /// <summary>For a child that has just come to this world, once. False when there was nothing to show.</summary>
    public async Task<bool> ShowWorld(CancellationToken ct)
    {
        if (unit.IsAtLeastOneActivityComplete() || SampleWorld.Asked is not null)
        {
            return false;
        }

        var tracker = new InterstitialTracker(family.ActiveProfileUuid ?? "", unit.GetCurrentEnvironmentLabel);
        if (!tracker.ShowInterstitialVideo())
        {
            return false;
        }

        // Before it plays: a child that closes the game during the film has not seen it.
        appStatus.OnApplicationQuit += tracker.ClearRecord;
        await Play(unit.GetCurrentEnvironmentLabel, ct);
        return true;
    }

    public Task ShowEnd(CancellationToken ct) => Play(LastFilm, ct);

    private Task Play(string label, CancellationToken ct) =>
        new LearningPathInterstitial(unit, api, addresses, loadingScreen) { Label = label }.PlayInterstitialVideo(ct);
}
