using App.Account;
using Google.Protobuf;
using Kivo.Api;
using Zerin.State;

namespace Kivo.Tests.LearningPath;

internal static class Finishing
{
    /// <summary>The service hears that a game was won, though nobody played it.</summary>
    public static void Finish(
        this GameHarness game, string lesson, int activity, PsActivityTicketing.LearningEnvironment where = PsActivityTicketing.LearningEnvironment.LearningPath)
    {
        var (api, child) = (GlobalContext.Need<IApi>(), GlobalContext.Need<AccountModel>().ProfileModel.ActiveProfileUuid);
        var start = api.RequestProtobuf<PsActivitySession.StartResponse>("activity_start", new PsActivitySession.StartRequest
        {
            ProfileUuid = child,
            LearningEnvironment = where,
            LessonId = lesson,
            ActivityId = activity,
            ActivityType = "PUZZLE_JIGSAW",
        }.ToByteArray());
        game.RunUntil(() => start.IsCompleted);
        var end = api.RequestProtobuf<PsActivitySession.EndResponse>("activity_end", new PsActivitySession.EndRequest
        {
            ProfileUuid = child,
            ActivitySessionUuid = start.GetAwaiter().GetResult().ActivitySessionUuid,
            StarsEarned = 3,
        }.ToByteArray());
        game.RunUntil(() => end.IsCompletedSuccessfully);
    }
}
