using App.Activities.Objects;
using App.Audio;
using App.LearningPath.Scripts;
using App.LearningPath.Scripts.Analytics;
using App.Loading;
using Kivo.Analytics;
using Zerin.Engine;
using Zerin.Navigation;

namespace App.LearningPath.Path.Nodes;

/// <summary>The way from the path to an activity, and what it gets along.</summary>
public sealed class ActivityLaunch(Navigator navigator, ILoadingScreen loadingScreen, IAudioPlayer audioPlayer, AnalyticService analytics)
{
    private const int LessonVersion = 1;

    /// <summary>False when the activity can't be opened; the path is shown again.</summary>
    public async Task<bool> Open(ActivityData data, LearningPathModel model, Action<int> onTicketGet, CancellationToken ct)
    {
        try
        {
            audioPlayer.FadeOutBgm(1);
            await loadingScreen.ShowFull(LoadingScreenType.DEFAULT).WaitAsync(ct);
            navigator.PushNamed(data.Node.ActivityType, Make(data, model, onTicketGet));
            return true;
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e, $"The activity '{data.Node.ActivityType}' can't be opened; the child stays on the path.");
            Loop.Forget(loadingScreen.HideFull());
            return false;
        }
    }

    // The ways back run while the activity is on, when nothing of the path's scene exists any more, and so only touch the
    // model and the account.
    private ActivityNavigationObject Make(ActivityData data, LearningPathModel model, Action<int> onTicketGet) => new()
    {
        ActivityId = data.Node.ActivityId,
        ActivityType = data.Node.ActivityType,
        CostToPlay = 0,
        EnvironmentFrom = PsActivityTicketing.LearningEnvironment.LearningPath,
        EnvironmentName = model.GetCurrentEnvironmentLabel,
        ActivityNumberWithinLesson = data.ActivityIndexInLesson,
        LessonId = data.LessonId,
        LevelNumber = data.Level,
        UnitNumber = data.Unit,
        LessonNumberWithinLevel = data.LessonNumberInLevel,
        LessonNumberOverall = data.LessonNumber,
        LessonName = data.LessonName,
        LessonVersion = LessonVersion,
        ActivityVersion = data.Node.Version,
        OnBack = () => model.MarkActivityAttempted(data),
        OnComplete = WhenComplete(data, model),
        OnTicketGet = onTicketGet,
    };

    private Action WhenComplete(ActivityData data, LearningPathModel model)
    {
        var tracker = new LearningPathEventTracker(analytics);
        var (levelId, unit, wasComplete) = (model.CurrentLesson.PathId, model.CurrentLesson.Unit, data.Node.IsCompleted);
        return () =>
        {
            model.MarkActivityComplete(data);
            if (wasComplete)
            {
                return;
            }

            // Only now has the child really begun with it.
            if (data.IsLevelStart)
            {
                tracker.LogLevelStart(levelId);
            }

            if (data.IsUnitStart)
            {
                tracker.LogUnitStart(levelId, unit, $"{model.GetCurrentEnvironment}");
            }

            if (data.IsLessonStart)
            {
                tracker.LogLessonStart(levelId, unit, data.LessonId);
            }
        };
    }
}
