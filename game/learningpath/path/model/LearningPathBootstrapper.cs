/*
 * Turns each question of the learning path into a protobuf message, sends it to a named endpoint
 * through IApi and hands back the typed answer. Most calls go through Request, which uses the
 * API's default options; those that may fail quietly, or that have no message to send, call
 * RequestProtobuf themselves. LearningPathModel is built from several of these answers: progress,
 * path, unit, environment and past lessons. Failures reach the caller, except when the profiles
 * are read again after a prize.
 */
using App.Account;
using App.Utilities;
using BuildVariant.Scripts;
using Google.Protobuf;
using Kivo.Api;
using Zerin.Engine;

namespace App.LearningPath.Scripts;

/// <summary>All calls of the learning path to the web services. It keeps nothing: each call asks anew.</summary>
public sealed class LearningPathBootstrapper(IApi api, AccountModel account)
{
    // Nobody waits long for what only adds something, nor hears that it is missing.
    private static readonly RequestArgs OnceMore = new(Timeout: 5, NumOfRetries: 1) { HandlesRefusal = true };

    /// <summary>
    /// Read anew for each request, so a change of profile counts from the next call on. Without an
    /// active profile an empty id is sent.
    /// </summary>
    private string ProfileUuid => account.ProfileModel.ActiveProfileUuid ?? "";

    public Task<LpResource.EnumerateResponse> GetResourceEnumerate() =>
        api.RequestProtobuf<LpResource.EnumerateResponse>("learning_path_enumerate", Arguments.Empty);

    public Task<LpPath.GetByLocaleResponse> GetPathsByLocale() =>
        Request<LpPath.GetByLocaleResponse>("path_get_locale", new LpPath.GetByLocaleRequest { Locale = BuildVariantSystem.Locale });

    public Task<PsPath.GetProgressResponse> GetCurrentProgress() => Request<PsPath.GetProgressResponse>(
        "progress_get_current",
        new PsPath.GetProgressRequest
        {
            ProfileUuid = ProfileUuid,
            ReturnCompletedLessons = true,
            LearningPathVersion = VersionInfo.LearningPathVersion,
        });

    public Task<LpPath.GetResponse> GetPathData(string pathId) =>
        Request<LpPath.GetResponse>("path_get", new LpPath.GetRequest { PathId = pathId });

    /// <summary>
    /// The answer is keyed by lesson id, and LearningPathModel looks up each lesson of the unit in
    /// it, as well as the current one. An id left out here can therefore make building the model
    /// fail.
    /// </summary>
    public Task<PsLesson.GetProgressResponse> GetUnitData(IEnumerable<string> lessonIds) => Request<PsLesson.GetProgressResponse>(
        "progress_get",
        new PsLesson.GetProgressRequest
        {
            ProfileUuid = ProfileUuid,
            LessonIds = { lessonIds },
            LearningPathVersion = VersionInfo.LearningPathVersion,
        });

    /// <summary>The stars of each activity, by the ids of their nodes. The path can do without them.</summary>
    public async Task<IReadOnlyDictionary<string, int>> GetStars(IEnumerable<string> lessonIds)
    {
        // The same endpoint as in GetUnitData, but with the stars asked for as well.
        var request = new PsLesson.GetProgressRequest
        {
            ProfileUuid = ProfileUuid,
            LessonIds = { lessonIds },
            LearningPathVersion = VersionInfo.LearningPathVersion,
            IncludeStarsEarned = true,
        };
        // Marked as not critical, unlike GetUnitData, because the path can be shown without stars.
        var reply = await api.RequestProtobuf<PsLesson.GetProgressResponse>("progress_get", request.ToByteArray(), isCritical: false);
        // Joins the activities of all lessons into one map: lessons with 4 and 3 activities give 7
        // entries. A node id that occurs twice would make ToDictionary throw.
        return reply.Lessons.Values.SelectMany(static lesson => lesson.Nodes.Activity).ToDictionary(static node => node.Id, static node => node.StarsEarned);
    }

    /// <summary>
    /// Only the label is requested, which is what LearningPathModel reads to find the environment.
    /// Code that needs another field has to add its key here.
    /// </summary>
    public Task<LpEnvironment.GetResponse> GetEnvironmentData(string environId) =>
        Request<LpEnvironment.GetResponse>("environment_get", new LpEnvironment.GetRequest { Id = environId, KeysToReturn = { "label" } });

    public Task<PsLesson.GetIncompletePastLessonsResponse> GetIncompletePastLessons(bool isCritical = true)
    {
        var request = new PsLesson.GetIncompletePastLessonsRequest { ProfileUuid = ProfileUuid };
        // A critical call passes null for the arguments; the other passes OnceMore, with its
        // timeout of 5 and single retry.
        return api.RequestProtobuf<PsLesson.GetIncompletePastLessonsResponse>(
            "get_incomplete_past_lessons", request.ToByteArray(), isCritical ? null : OnceMore, isCritical: isCritical);
    }

    /// <summary>The prize is the child's once this has answered; the profiles follow if they can.</summary>
    public async Task<PsLesson.EarnPrizeResponse> EarnPrize(PrizeData prizeData)
    {
        // If this throws, the exception goes to the caller and the profiles aren't read again.
        var response = await Request<PsLesson.EarnPrizeResponse>(
            "earn_prize",
            new PsLesson.EarnPrizeRequest
            {
                ProfileUuid = ProfileUuid,
                LessonId = prizeData.LessonId,
                PrizeId = prizeData.Node.Id,
                LearningPathVersion = VersionInfo.LearningPathVersion,
            });
        // By now the service has answered for the prize, so a failed refresh is only logged:
        // thrown on, it would look to the caller as if the prize had not been earned. A
        // cancellation still passes through, and the caller then gets no response although the
        // prize was granted.
        try
        {
            await UpdateProfileInfo();
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Warning($"The chest '{prizeData.Node.Id}' is earned, but the profiles could not be read again: {e.Message}");
        }

        return response;
    }

    /// <summary>
    /// Profile and path version come from the caller, not from the active profile and VersionInfo
    /// as in the other progress calls.
    /// </summary>
    public Task<PsPath.CompleteUnitResponse> GetCompleteUnitResponse(string profileUuid, string pathId, int unit, int learningPathVersion) =>
        Request<PsPath.CompleteUnitResponse>(
            "complete_unit",
            new PsPath.CompleteUnitRequest
            {
                ProfileUuid = profileUuid,
                PathId = pathId,
                Unit = unit,
                LearningPathVersion = learningPathVersion,
            });

    /// <summary>Brings the tickets and levels of all children up to date.</summary>
    public Task UpdateProfileInfo() => account.ProfileModel.GetProfileInfoFromApi([.. account.ProfileUuids]);

    /// <summary>
    /// The common way for calls without special options: it serializes the message and leaves the
    /// remaining arguments at their defaults. T has to be named at each call, since nothing in the
    /// arguments reveals the type of the answer.
    /// </summary>
    private Task<T> Request<T>(string endpoint, IMessage request) where T : IMessage<T>, new() =>
        api.RequestProtobuf<T>(endpoint, request.ToByteArray());
}
