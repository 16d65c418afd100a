using Kivo.Server.Rpc;

namespace Kivo.Server.Learning;

/// <summary>The structure of the learning path: levels with their units, lessons and worlds.</summary>
internal sealed class PathOperations(ContentPack pack)
{
    public void AddTo(Operations operations)
    {
        operations.Serve<LpPath.GetByLocaleRequest, LpPath.GetByLocaleResponse>(GetByLocale);
        operations.Serve<LpPath.GetRequest, LpPath.GetResponse>(Get);
        operations.Serve<LpPath.GetLessonIdBySequenceRequest, LpPath.GetLessonIdBySequenceResponse>(GetLessonIdBySequence);
        operations.Serve<LpEnvironment.GetRequest, LpEnvironment.GetResponse>(GetEnvironment);
        operations.Serve<LpLesson.GetInfoRequest, LpLesson.GetInfoResponse>(GetLessons);
    }

    /// <summary>A pack has one language, so every game gets its paths.</summary>
    private LpPath.GetByLocaleResponse GetByLocale(Call call, LpPath.GetByLocaleRequest request) => new()
    {
        Paths = { Page.Of(pack.Levels, request.Limit, request.Offset).Select(Describe) },
        Pagination = new LpPagination.Pagination { Limit = request.Limit, Offset = request.Offset, Total = pack.Levels.Count },
    };

    private LpPath.GetResponse Get(Call call, LpPath.GetRequest request) => Describe(
        pack.Levels.FirstOrDefault(level => level.Id == request.PathId)
            ?? throw new Refusal(404, $"There is no path \"{request.PathId}\"."));

    private LpPath.GetLessonIdBySequenceResponse GetLessonIdBySequence(Call call, LpPath.GetLessonIdBySequenceRequest request)
    {
        var lessons = pack.Lessons.Where(lesson => lesson.Level.Number == request.Level).ToList();
        var lesson = lessons.ElementAtOrDefault(request.LessonSequence - 1)
            ?? throw new Refusal(404, $"Level {request.Level} has no lesson {request.LessonSequence}.");
        return new LpPath.GetLessonIdBySequenceResponse
        {
            LessonId = lesson.Id,
            PathId = lesson.Level.Id,
            LessonsCount = lessons.Count,
        };
    }

    /// <summary>A unit names its world by the label, which serves as the id too.</summary>
    private static LpEnvironment.GetResponse GetEnvironment(Call call, LpEnvironment.GetRequest request) =>
        new() { Id = request.Id, Label = request.Id };

    private LpLesson.GetInfoResponse GetLessons(Call call, LpLesson.GetInfoRequest request)
    {
        var reply = new LpLesson.GetInfoResponse();
        foreach (var lesson in request.LessonIds.Select(pack.FindLesson).OfType<Lesson>())
        {
            reply.Lessons[lesson.Id] = Describe(lesson);
        }

        return reply;
    }

    private LpPath.GetResponse Describe(Level level)
    {
        var reply = new LpPath.GetResponse
        {
            Id = level.Id,
            Title = level.Title,
            DisplayName = level.Title,
            Locale = pack.Locale,
            Level = level.Number,
        };
        for (var i = 0; i < level.Units.Count; i++)
        {
            reply.Units[i] = new LpPath.UnitInfo
            {
                LessonIds = { level.Units[i].Lessons.Select(lesson => lesson.Id) },
                EnvironmentId = level.Units[i].Environment,
            };
        }

        return reply;
    }

    /// <summary>Units count from 1 and lessons within their unit here, unlike in a child's progress.</summary>
    private LpLesson.LessonObj Describe(Lesson lesson) => new()
    {
        Id = lesson.Id,
        Title = lesson.Title,
        DisplayName = lesson.Name,
        Locale = pack.Locale,
        PathId = lesson.Level.Id,
        Sequence = lesson.NumberInUnit,
        Unit = lesson.Unit + 1,
        Level = lesson.Level.Number,
        VocabWords = { lesson.Words },
        Nodes = new LpLesson.LessonNodes
        {
            Activity =
            {
                lesson.Activities.Select(activity => new LpLesson.ActivityNode
                {
                    Id = LessonNodes.IdOf(lesson, activity),
                    ActivityId = activity.Id,
                    ActivityType = activity.Type,
                    RequiresMicrophoneAccess = activity.NeedsMicrophone,
                    Version = activity.Version,
                }),
            },
            Portal = new LpLesson.PortalNode { Id = LessonNodes.PortalIdOf(lesson), Idx = -1, DoesExist = lesson.HasPortal },
        },
    };
}
