using App.Account;
using App.UI.Kit;
using Kivo.Analytics;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.Navigation.Items;
using Zerin.State;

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

    private Navigator _navigator = null!; // Both are found when the scene is created.
    private NavigationItem _page = null!;

    protected override void OnCreate()
    {
        _navigator = GlobalContext.Need<Navigator>();
        _page = _navigator.TopItem;
    }

    protected override void OnStart()
    {
        if (_navigator.IsOn(_page))
        {
            Loop.Forget(Start(Token));
        }
    }

    private async Task Start(CancellationToken ct)
    {
        try
        {
            var profiles = GlobalContext.Need<AccountModel>().ProfileModel;
            GlobalContext.Need<AnalyticService>().SetUserId(profiles.ActiveProfileUuid ?? "");
            if (profiles.ActiveProfile is not { ProfileDetails.HasCompletedLpFtue: true } && SampleWorld.Asked is null)
            {
                _navigator.PushAndReplaceNamed(FirstVideoRoute);
                return;
            }

            if (!GetModel(out var model))
            {
                var child = profiles.ActiveProfileUuid;
                model = await GetModelData(new LearningPathBootstrapper()).WaitAsync(ct);
                if (profiles.ActiveProfileUuid != child)
                {
                    return; // Another child plays by now, and its own path opens.
                }

                LearningPathModel.SetCache(model);
            }

            await Figures.Load().WaitAsync(ct);
            if (_navigator.IsOn(_page))
            {
                Scene.Load($"LearningPath_{SampleWorld.Asked ?? model.GetCurrentEnvironment}");
            }
        }
        catch (Exception e) when (e is not OperationCanceledException && _navigator.IsOn(_page))
        {
            // Nothing else would ever take the loading screen away.
            Log.Exception(e, "The learning path can't be opened; the error page says so.");
            _navigator.PushNamed(ErrorRoute);
        }
    }

    private static bool GetModel(out LearningPathModel model)
    {
        model = GlobalContext.Context.Find<LearningPathModel>()!; // Only read when it is there.
        return model is not null;
    }

    private static async Task<LearningPathModel> GetModelData(LearningPathBootstrapper bootstrapper)
    {
        var paths = await bootstrapper.GetPathsByLocale();
        var progress = await bootstrapper.GetCurrentProgress();
        var path = await bootstrapper.GetPathData(progress.PathId);
        var unit = path.Units[progress.Unit];
        var lessons = await bootstrapper.GetUnitData(unit.LessonIds);
        var environment = await bootstrapper.GetEnvironmentData(unit.EnvironmentId);
        var pastLessons = await FindPastLessons(bootstrapper);
        await bootstrapper.UpdateProfileInfo();
        return new(progress, path, lessons, environment, paths.Paths.SelectMany(static known => known.Units.Keys), pastLessons);
    }

    /// <summary>They only put a sign on the adventure book. Without them the path opens all the same.</summary>
    private static async Task<PsLesson.GetIncompletePastLessonsResponse> FindPastLessons(LearningPathBootstrapper bootstrapper)
    {
        try
        {
            return await bootstrapper.GetIncompletePastLessons(isCritical: false);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Warning($"The path opens without a sign of unfinished lessons: {e.Message}");
            return new();
        }
    }
}
