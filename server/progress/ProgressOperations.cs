using Kivo.Server.Learning;
using Kivo.Server.Rpc;

namespace Kivo.Server.Progress;

/// <summary>
/// Where a child stands, what it finished and what it earned. None of these refuses what the game can send in
/// play: a refusal closes the game. A lesson or prize that is not there changes nothing.
/// </summary>
internal sealed class ProgressOperations(ContentPack pack)
{
    public void AddTo(Operations operations)
    {
        operations.Serve<PsPath.GetProgressRequest, PsPath.GetProgressResponse>(GetPosition);
        operations.Serve<PsPath.CompleteUnitRequest, PsPath.CompleteUnitResponse>(CompleteUnit);
        operations.Serve<PsLesson.GetProgressRequest, PsLesson.GetProgressResponse>(GetLessons);
        operations.Serve<PsLesson.GetProgressByLessonSequenceRequest, PsLesson.GetProgressByLessonSequenceResponse>(GetBookPage);
        operations.Serve<PsLesson.GetIncompletePastLessonsRequest, PsLesson.GetIncompletePastLessonsResponse>(GetOpenPastLessons);
        operations.Serve<PsLesson.GetIncompleteActivitiesRequest, PsLesson.GetIncompleteActivitiesResponse>(GetOpenActivities);
        operations.Serve<PsLesson.EarnPrizeRequest, PsLesson.EarnPrizeResponse>(EarnPrize);
        operations.Serve<PsLesson.SetProgressByLessonSequenceRequest, PsLesson.SetProgressByLessonSequenceResponse>(GoToLesson);
        operations.Serve<PsActivity.SkipRequest, PsActivity.SkipResponse>(Skip);
    }

    private PsPath.GetProgressResponse GetPosition(Call call, PsPath.GetProgressRequest request)
    {
        var lesson = Journey.Of(pack, call, request.ProfileUuid).Lesson;
        MissedWords.MeetOnPath(call, request.ProfileUuid);
        return new PsPath.GetProgressResponse
        {
            ProfileUuid = request.ProfileUuid,
            PathId = lesson?.Level.Id ?? "",
            LessonId = lesson?.Id ?? "",
            Level = lesson?.Level.Number ?? 0,
            Unit = lesson?.Unit ?? 0,
        };
    }

    /// <summary>Only the unit the child stands in can be left, so that a repeated call skips nothing.</summary>
    private PsPath.CompleteUnitResponse CompleteUnit(Call call, PsPath.CompleteUnitRequest request)
    {
        var journey = Journey.Of(pack, call, request.ProfileUuid);
        if (journey.Lesson?.Level.Id == request.PathId && journey.Lesson.Unit == request.Unit)
        {
            journey.LeaveUnit();
        }

        return new PsPath.CompleteUnitResponse
        {
            ProfileUuid = request.ProfileUuid,
            PathId = journey.Lesson?.Level.Id ?? "",
            LessonId = journey.Lesson?.Id ?? "",
            Level = journey.Lesson?.Level.Number ?? 0,
            Unit = journey.Lesson?.Unit ?? 0,
        };
    }

    /// <summary>An entry for every id, in the order asked for: the map is laid out from them.</summary>
    private PsLesson.GetProgressResponse GetLessons(Call call, PsLesson.GetProgressRequest request)
    {
        var journey = Journey.Of(pack, call, request.ProfileUuid);
        var reply = new PsLesson.GetProgressResponse { ProfileUuid = request.ProfileUuid };
        foreach (var id in request.LessonIds)
        {
            reply.Lessons[id] = pack.FindLesson(id) is { } lesson
                ? LessonRecords.Of(lesson, journey, pack.Locale)
                : LessonRecords.Unknown(id);
        }

        return reply;
    }

    private PsLesson.GetProgressByLessonSequenceResponse GetBookPage(
        Call call, PsLesson.GetProgressByLessonSequenceRequest request)
    {
        var journey = Journey.Of(pack, call, request.ProfileUuid);
        var lessons = pack.Lessons.Where(lesson => lesson.Level.Number == request.Level).ToList();
        return new PsLesson.GetProgressByLessonSequenceResponse
        {
            ProfileUuid = request.ProfileUuid,
            LessonProgress = lessons.Count == 0
                ? new PsLesson.ProfileLessonSlim()
                : LessonRecords.PageOf(lessons[Math.Clamp(request.LessonSequence, 1, lessons.Count) - 1], journey),
            TotalLessonsCount = lessons.Count,
        };
    }

    private PsLesson.GetIncompletePastLessonsResponse GetOpenPastLessons(
        Call call, PsLesson.GetIncompletePastLessonsRequest request) => new()
        {
            IncompletePastLessons =
            {
                Journey.Of(pack, call, request.ProfileUuid).OpenPastLessons().Select(lesson => lesson.Id),
            },
        };

    private PsLesson.GetIncompleteActivitiesResponse GetOpenActivities(
        Call call, PsLesson.GetIncompleteActivitiesRequest request)
    {
        var journey = Journey.Of(pack, call, request.ProfileUuid);
        var open = request.LessonIds.Select(pack.FindLesson).OfType<Lesson>()
            .SelectMany(lesson => lesson.Activities, (lesson, activity) => (lesson, activity))
            .Where(node => !journey.IsDone(node.lesson, node.activity))
            .ToList();
        return new PsLesson.GetIncompleteActivitiesResponse
        {
            ProfileUuid = request.ProfileUuid,
            IncompleteActivities =
            {
                Page.Of(open, request.Limit, request.Offset).Select(node => new PsLesson.IncompleteActivityData
                {
                    Activity = LessonRecords.NodeOf(node.lesson, node.activity, journey),
                    LessonId = node.lesson.Id,
                }),
            },
            Pagination = new PsPagination.Pagination { Limit = request.Limit, Offset = request.Offset, Total = open.Count },
        };
    }

    /// <summary>The adventure book claims a past lesson without naming a chest, once nothing is left to play in it.</summary>
    private PsLesson.EarnPrizeResponse EarnPrize(Call call, PsLesson.EarnPrizeRequest request)
    {
        var journey = Journey.Of(pack, call, request.ProfileUuid);
        var lesson = pack.FindLesson(request.LessonId);
        var isDue = lesson is not null
            && (request.PrizeId == lesson.ChestId || (request.PrizeId.Length == 0 && journey.AreActivitiesDone(lesson)));
        var prize = isDue ? journey.Earn(lesson!, request.SkipAdvance) : null;
        return new PsLesson.EarnPrizeResponse
        {
            ProfileUuid = request.ProfileUuid,
            LessonInfo = new PsLesson.PrizeLessonInfo
            {
                LessonId = request.LessonId,
                PathId = lesson?.Level.Id ?? "",
                DoesCompleteUnit = prize?.CompletesUnit ?? false,
                DoesCompleteLevel = prize?.CompletesLevel ?? false,
            },
            TicketsInfo = Purse.Describe(call, request.ProfileUuid, prize?.Transaction ?? ""),
        };
    }

    private PsLesson.SetProgressByLessonSequenceResponse GoToLesson(
        Call call, PsLesson.SetProgressByLessonSequenceRequest request)
    {
        var journey = Journey.Of(pack, call, request.ProfileUuid);
        if (pack.Lessons.Count > 0)
        {
            journey.Stand(pack.Lessons[Math.Clamp(request.LessonSequence, 1, pack.Lessons.Count) - 1], landing: 0);
        }

        return new PsLesson.SetProgressByLessonSequenceResponse
        {
            ProfileUuid = request.ProfileUuid,
            LessonId = journey.Lesson?.Id ?? "",
            PathId = journey.Lesson?.Level.Id ?? "",
        };
    }

    private PsActivity.SkipResponse Skip(Call call, PsActivity.SkipRequest request)
    {
        var journey = Journey.Of(pack, call, request.ProfileUuid);
        // Whoever names what can't be played leaves that behind, and nothing else when it says so twice.
        var next = journey.Lesson?.Activities.ElementAtOrDefault(journey.Landing)?.Id;
        if (request.ActivityIds.Count == 0 || (next is { } id && request.ActivityIds.Contains(id)))
        {
            journey.Skip(request.SkipToEndOfLesson);
        }

        return new PsActivity.SkipResponse
        {
            ProfileUuid = request.ProfileUuid,
            ActivityIds = { request.ActivityIds },
            LessonId = request.LessonId,
        };
    }
}
