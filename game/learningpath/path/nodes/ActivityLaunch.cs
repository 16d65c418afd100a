using App.Activities.Objects;
using App.LearningPath.Scripts.Analytics;

namespace App.LearningPath.Scripts.NodeTypes.Components;

/// <summary>
/// What an activity gets along from the path, with the ways back. They run while the activity is on, when nothing of the
/// path's scene exists any more, and so only touch the model and the account.
/// </summary>
internal static class ActivityLaunch
{
    private const int LessonVersion = 1;

    public static ActivityNavigationObject Make(ActivityData data, LearningPathModel model, Action<int> onTicketGet) => new()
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

    private static Action WhenComplete(ActivityData data, LearningPathModel model)
    {
        var tracker = new LearningPathEventTracker();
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
