using App.Account;
using App.LearningPath.Path.Scenes;
using App.UI.Kit;
using Kivo.Analytics;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.Navigation.Items;

namespace App.LearningPath.Scripts;

/// <summary>
/// The way onto the path, from wherever the child comes: to the first video, or into the world of the current unit. It
/// stays on the navigator's stack while the child is on the path, so that every activity leads back through it.
/// </summary>
public sealed class UnitBridge : Component
{
    public const string SceneName = "LearningPath_Bridge";
    public const string Route = "LearningPathBridge";
    public const string FirstVideoRoute = "LearningPathFtue";

    private const string ErrorRoute = "GenericError";

    private NavigationItem _page = null!; // Found when the scene is created.

    public required LearningPathBootstrapper Api { get; init; }

    public required ProfileModel Family { get; init; }

    public required Navigator Navigator { get; init; }

    public required AnalyticService AnalyticService { get; init; }

    /// <summary>Null where the child comes onto the path anew.</summary>
    public required LearningPathModel? Unit { get; init; }

    protected override void OnCreate() => _page = Navigator.TopItem;

    protected override void OnStart()
    {
        if (Navigator.IsOn(_page))
        {
            Loop.Forget(Start(Token));
        }
    }

    private async Task Start(CancellationToken ct)
    {
        try
        {
            AnalyticService.SetUserId(Family.ActiveProfileUuid ?? "");
            if (Family.ActiveProfile is not { ProfileDetails.HasCompletedLpFtue: true } && SampleWorld.Asked is null)
            {
                Navigator.PushAndReplaceNamed(FirstVideoRoute);
                return;
            }

            var model = Unit;
            if (model is null)
            {
                var child = Family.ActiveProfileUuid;
                model = await GetModelData().WaitAsync(ct);
                if (Family.ActiveProfileUuid != child)
                {
                    return; // Another child plays by now, and its own path opens.
                }

                LearningPathModel.SetCache(model);
            }

            await Figures.Load().WaitAsync(ct);
            if (Navigator.IsOn(_page))
            {
                Scene.Load($"LearningPath_{SampleWorld.Asked ?? model.GetCurrentEnvironment}");
            }
        }
        catch (Exception e) when (e is not OperationCanceledException && Navigator.IsOn(_page))
        {
            // Nothing else would ever take the loading screen away.
            Log.Exception(e, "The learning path can't be opened; the error page says so.");
            Navigator.PushNamed(ErrorRoute);
        }
    }

    private async Task<LearningPathModel> GetModelData()
    {
        var paths = await Api.GetPathsByLocale();
        var progress = await Api.GetCurrentProgress();
        var path = await Api.GetPathData(progress.PathId);
        var unit = path.Units[progress.Unit];
        var lessons = await Api.GetUnitData(unit.LessonIds);
        var environment = await Api.GetEnvironmentData(unit.EnvironmentId);
        var pastLessons = await FindPastLessons();
        await Api.UpdateProfileInfo();
        return new(progress, path, lessons, environment, paths.Paths.SelectMany(static known => known.Units.Keys), pastLessons);
    }

    /// <summary>They only put a sign on the adventure book. Without them the path opens all the same.</summary>
    private async Task<PsLesson.GetIncompletePastLessonsResponse> FindPastLessons()
    {
        try
        {
            return await Api.GetIncompletePastLessons(isCritical: false);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Warning($"The path opens without a sign of unfinished lessons: {e.Message}");
            return new();
        }
    }
}
