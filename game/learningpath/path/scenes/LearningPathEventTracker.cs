using Kivo.Analytics;

namespace App.LearningPath.Scripts.Analytics;

/// <summary>Reports how far the child has come. The path's id stands for the level.</summary>
public sealed class LearningPathEventTracker(AnalyticService analyticService)
{
    public void LogLevelStart(string levelId) => analyticService.LogCurriculumLevelStart(levelId);

    public void LogUnitStart(string levelId, int unitId, string environment) =>
        analyticService.LogCurriculumUnitStart(levelId, unitId, environment);

    public void LogLessonStart(string levelId, int unitId, string lessonId) => analyticService.LogLessonStart(levelId, unitId, lessonId);

    public void LogLessonComplete(string levelId, int unitId, string lessonId) =>
        analyticService.LogLessonComplete(levelId, unitId, lessonId);

    public void LogUnitComplete(string levelId, int unitId, string environment) =>
        analyticService.LogCurriculumUnitComplete(levelId, unitId, environment);

    public void LogLevelComplete(string levelId) => analyticService.LogCurriculumLevelComplete(levelId);
}
