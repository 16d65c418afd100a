using Kivo.Analytics;
using Zerin.State;

namespace App.LearningPath.Scripts.Analytics;

/// <summary>Reports how far the child has come. The path's id stands for the level.</summary>
public sealed class LearningPathEventTracker(AnalyticService? analyticService = null)
{
    private readonly AnalyticService _analyticService = analyticService ?? GlobalContext.Need<AnalyticService>();

    public void LogLevelStart(string levelId) => _analyticService.LogCurriculumLevelStart(levelId);

    public void LogUnitStart(string levelId, int unitId, string environment) =>
        _analyticService.LogCurriculumUnitStart(levelId, unitId, environment);

    public void LogLessonStart(string levelId, int unitId, string lessonId) => _analyticService.LogLessonStart(levelId, unitId, lessonId);

    public void LogLessonComplete(string levelId, int unitId, string lessonId) =>
        _analyticService.LogLessonComplete(levelId, unitId, lessonId);

    public void LogUnitComplete(string levelId, int unitId, string environment) =>
        _analyticService.LogCurriculumUnitComplete(levelId, unitId, environment);

    public void LogLevelComplete(string levelId) => _analyticService.LogCurriculumLevelComplete(levelId);
}
