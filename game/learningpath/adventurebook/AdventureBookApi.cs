using App.Account;
using App.LearningPath.Scripts;
using App.Utilities;
using Google.Protobuf;
using Kivo.Api;
using Zerin.Engine;

namespace App.AdventureBook.Scripts.Core;

/// <summary>The calls of the adventure book. What is still to be done is asked for once and then paged in memory.</summary>
public class AdventureBookApi(IApi api, AccountModel account)
{
    public const int ActivitiesPerPage = 8;

    private readonly LearningPathBootstrapper _path = new(api, account);
    private IReadOnlyList<PsLesson.IncompleteActivityData> _incompleteActivities = [];

    /// <summary>Pages of new activities.</summary>
    public int IncompletePages => (_incompleteActivities.Count + ActivitiesPerPage - 1) / ActivitiesPerPage;

    private string Profile => account.ProfileModel.ActiveProfileUuid ?? "";

    public Task<LpResource.EnumerateResponse> GetResourceEnumerate() => _path.GetResourceEnumerate();

    public Task<PsPath.GetProgressResponse> GetCurrentProgress() => _path.GetCurrentProgress();

    public virtual Task<PsLesson.GetProgressByLessonSequenceResponse> GetProgressByLessonSequence(int level, int lessonSequence) =>
        Call<PsLesson.GetProgressByLessonSequenceResponse>("lesson_get_progress_by_lesson_sequence", new PsLesson.GetProgressByLessonSequenceRequest
        {
            ProfileUuid = Profile,
            Level = level,
            LessonSequence = lessonSequence,
            LearningPathVersion = VersionInfo.LearningPathVersion,
            IncludeStarsEarned = true,
        });

    public Task<PsLesson.GetIncompletePastLessonsResponse> GetIncompletePastLessons() => _path.GetIncompletePastLessons();

    /// <summary>All that is left to do in these lessons.</summary>
    public Task<PsLesson.GetIncompleteActivitiesResponse> GetAllIncompleteActivitiesForLessons(
        PsLesson.GetIncompletePastLessonsResponse incompleteLessons) =>
        Call<PsLesson.GetIncompleteActivitiesResponse>("get_incomplete_activities", new PsLesson.GetIncompleteActivitiesRequest
        {
            ProfileUuid = Profile,
            LessonIds = { incompleteLessons.IncompletePastLessons },
            Limit = int.MaxValue,
            LearningPathVersion = VersionInfo.LearningPathVersion,
        });

    /// <summary>Earns a prize of a past lesson, or closes the lesson where none is named. The path is built anew after it.</summary>
    public async Task<PsLesson.EarnPrizeResponse> EarnPrize(string lessonId, string prizeId)
    {
        var response = await Call<PsLesson.EarnPrizeResponse>("earn_prize", new PsLesson.EarnPrizeRequest
        {
            ProfileUuid = Profile,
            LessonId = lessonId,
            PrizeId = prizeId,
            LearningPathVersion = VersionInfo.LearningPathVersion,
            SkipAdvance = true,
        });
        await UpdateProfileInfo();
        LearningPathModel.ReleaseCache();
        return response;
    }

    /// <summary>Past lessons in which something is left to do. Lessons without anything left are closed on the way.</summary>
    public virtual async Task<bool> CheckForUndoneActivities()
    {
        var past = await GetIncompletePastLessons();
        if (past.IncompletePastLessons.Count == 0)
        {
            return false;
        }

        Keep((await GetAllIncompleteActivitiesForLessons(past)).IncompleteActivities);
        var hasOpenLessons = false;
        foreach (var lesson in past.IncompletePastLessons)
        {
            hasOpenLessons |= _incompleteActivities.Any(activity => activity.LessonId == lesson) || !await Close(lesson);
        }

        return hasOpenLessons;
    }

    /// <summary>Empty beyond the last page.</summary>
    public IReadOnlyList<PsLesson.IncompleteActivityData> GetIncompleteActivitiesByPage(int pageNumber) =>
        [.. _incompleteActivities.Skip((pageNumber - 1) * ActivitiesPerPage).Take(ActivitiesPerPage)];

    public Task UpdateProfileInfo() => account.ProfileModel.GetProfileInfoFromApi(account.ProfileUuids);

    protected void Keep(IReadOnlyList<PsLesson.IncompleteActivityData> incompleteActivities) => _incompleteActivities = incompleteActivities;

    private Task<T> Call<T>(string endpoint, IMessage request) where T : IMessage<T>, new() =>
        api.RequestProtobuf<T>(endpoint, request.ToByteArray());

    private async Task<bool> Close(string lessonId)
    {
        try
        {
            await EarnPrize(lessonId, prizeId: "");
            return true;
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Log.Exception(e, $"Unable to mark lesson {lessonId} complete.");
            return false;
        }
    }
}
