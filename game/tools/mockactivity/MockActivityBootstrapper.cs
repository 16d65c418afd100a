using App.Account;
using App.Tools.Panel;
using Zerin.State;

namespace App.MockActivity;

/// <summary>Begins and ends a session as a game does.</summary>
internal sealed class MockActivityBootstrapper
{
    private static string Child => GlobalContext.Need<AccountModel>().ProfileModel.ActiveProfileUuid ?? "";

    /// <summary>The activity's place on the child's path; null where that lesson has none.</summary>
    public async Task<PsLesson.ActivityNode?> FindNode(int activityId, string lessonId)
    {
        var reply = await ToolApi.Call<PsLesson.GetProgressResponse>("progress_get", new PsLesson.GetProgressRequest { ProfileUuid = Child, LessonIds = { lessonId } });
        return reply.Lessons.Values.SelectMany(static lesson => lesson.Nodes.Activity).FirstOrDefault(node => node.ActivityId == activityId);
    }

    public Task<PsActivitySession.StartResponse> StartActivity(int activityId, string activityType, string lessonId) => ToolApi.Call<PsActivitySession.StartResponse>(
        "activity_start",
        new PsActivitySession.StartRequest
        {
            ProfileUuid = Child,
            LearningEnvironment = PsActivityTicketing.LearningEnvironment.LearningPath,
            LessonId = lessonId,
            ActivityId = activityId,
            ActivityType = activityType,
        });

    public Task<PsActivitySession.EndResponse> EndActivity(float score, int stars, PsActivityTicketing.TicketingLevel level, string activitySession) =>
        ToolApi.Call<PsActivitySession.EndResponse>(
            "activity_end",
            new PsActivitySession.EndRequest { ProfileUuid = Child, ActivitySessionUuid = activitySession, TicketingLevel = level, StarsEarned = stars, Score = score });
}
