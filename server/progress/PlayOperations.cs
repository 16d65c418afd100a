using Kivo.Server.Accounts;
using Kivo.Server.Learning;
using Kivo.Server.Rpc;

namespace Kivo.Server.Progress;

/// <summary>Activities from start to end, what they cost and what they earn.</summary>
internal sealed class PlayOperations(ContentPack pack, MissedWords missed)
{
    private const int MostStars = 3;
    private const int Remembered = 100;

    public void AddTo(Operations operations)
    {
        operations.Serve<PsActivitySession.StartRequest, PsActivitySession.StartResponse>(Start);
        operations.Serve<PsActivitySession.EndRequest, PsActivitySession.EndResponse>(End);
        operations.Serve<PsActivitySession.RecordWordScoreRequest, PsActivitySession.RecordWordScoreResponse>(RecordWordScore);
        operations.Serve<PsActivity.GetStarsEarnedRequest, PsActivity.GetStarsEarnedResponse>(GetStars);
    }

    /// <summary>
    /// On the path each start has a session of its own, as a session earns once: what waits from an earlier game may arrive while
    /// the same one is played again. In the ticket town a launch is paid once. Some activities start again for each replay or send
    /// a second start; only one that fetched its content anew was launched anew.
    /// </summary>
    private static PsActivitySession.StartResponse Start(Call call, PsActivitySession.StartRequest request)
    {
        var child = Profile.Of(call, request.ProfileUuid).Uuid;
        var isFree = request.LearningEnvironment == PsActivityTicketing.LearningEnvironment.FreePlay;
        var launch = isFree ? Play.PaidLaunch(call, child, request.ActivityId) : null;
        var session = launch is { IsOpen: true } ? launch.Uuid : Open(call, child, request);
        if (isFree && launch is null && request.CostToPlay > 0)
        {
            Purse.Pay(call, child, session, request.CostToPlay);
        }

        return new PsActivitySession.StartResponse
        {
            ProfileUuid = child,
            ActivitySessionUuid = session,
            ActivityId = request.ActivityId,
        };
    }

    private PsActivitySession.EndResponse End(Call call, PsActivitySession.EndRequest request)
    {
        var child = Profile.Of(call, request.ProfileUuid).Uuid;
        var play = request.ActivitySessionUuid.Length > 0
            ? Play.Find(call, child, request.ActivitySessionUuid)
            : Play.NewestOpen(call, child);
        if (play is null)
        {
            return new PsActivitySession.EndResponse
            {
                ProfileUuid = child,
                ActivitySessionUuid = request.ActivitySessionUuid,
                TicketsInfo = Tickets.Nothing(Purse.Describe(call, child, "")),
            };
        }

        var stars = Math.Clamp(request.StarsEarned, 0, MostStars);
        if (play.IsFree && pack.FindActivity(play.Activity) is not null)
        {
            KeepFreeStars(call, child, play.Activity, stars); // The best ones, also where two wins share the session.
        }

        if (play.Reply is { } earlier)
        {
            return PsActivitySession.EndResponse.Parser.ParseFrom(earlier);
        }

        if (!play.IsFree && pack.FindLesson(play.Lesson) is { } lesson && lesson.Activities.Any(activity => activity.Id == play.Activity))
        {
            Journey.Of(pack, call, child).Complete(lesson, play.Activity, stars);
        }

        var reply = new PsActivitySession.EndResponse
        {
            ProfileUuid = child,
            ActivitySessionUuid = play.Uuid,
            ActivityId = play.Activity,
            MinutesSpent = (float)(call.Now - play.Started).TotalMinutes,
            TicketsInfo = Pay(call, child, play, request.TicketingLevel, stars),
        };
        call.Data.Do($"UPDATE plays SET reply = {reply} WHERE uuid = {play.Uuid}");
        return reply;
    }

    private static PsActivityTicketing.TicketsInfo Pay(
        Call call, string child, Play play, PsActivityTicketing.TicketingLevel level, int stars)
    {
        if (play.IsFree)
        {
            return Tickets.Nothing(Purse.Describe(call, child, ""));
        }

        var earned = Tickets.For(level, stars);
        call.Data.Do($"UPDATE profiles SET tickets = tickets + {earned.TotalTicketsEarned} WHERE uuid = {child}");
        earned.TransactionInfo = Purse.Describe(call, child, Guid.NewGuid().ToString());
        return earned;
    }

    /// <summary>What was wrong comes back in later lessons. A child's voice is never kept.</summary>
    private PsActivitySession.RecordWordScoreResponse RecordWordScore(Call call, PsActivitySession.RecordWordScoreRequest request)
    {
        var child = Profile.Of(call, request.ProfileUuid).Uuid;
        // An answer may come before the game has heard its session's id.
        var play = request.ActivitySessionUuid.Length == 0
            ? Play.Newest(call, child)
            : Play.Find(call, child, request.ActivitySessionUuid) ?? throw new Refusal(400, "There is no such session.");
        if (play is not null)
        {
            missed.Note(call, child, play.Activity, request.TargetWord, request.IsCorrect);
        }

        return new PsActivitySession.RecordWordScoreResponse
        {
            ActivitySessionUuid = play?.Uuid ?? "",
            ProfileUuid = child,
            VocabWord = request.TargetWord,
        };
    }

    /// <summary>
    /// Of the ticket town: only what was played there, as an entry puts a ribbon on the picture, even with 0 stars. Of the
    /// path: all that the child has met there.
    /// </summary>
    private PsActivity.GetStarsEarnedResponse GetStars(Call call, PsActivity.GetStarsEarnedRequest request)
    {
        var child = Profile.Of(call, request.ProfileUuid).Uuid;
        var stars = request.LearningEnvironment == PsActivityTicketing.LearningEnvironment.LearningPath
            ? Journey.Of(pack, call, child).Met
            : call.Data.All(
                $"SELECT activity, stars FROM free_play WHERE profile = {child}",
                row => (Activity: pack.ListedAs(row.GetInt32(0)), Stars: row.GetInt32(1)));
        return new PsActivity.GetStarsEarnedResponse
        {
            ProfileUuid = child,
            StarsEarned =
            {
                stars.Where(entry => request.ActivityIds.Contains(entry.Activity))
                    .GroupBy(static entry => entry.Activity, static entry => entry.Stars)
                    .ToDictionary(static entry => entry.Key, static entry => entry.Max()),
            },
        };
    }

    private static string Open(Call call, string child, PsActivitySession.StartRequest request)
    {
        var uuid = Guid.NewGuid().ToString();
        var isFree = request.LearningEnvironment == PsActivityTicketing.LearningEnvironment.FreePlay;
        // By number, not by age: a clock that is set forward must not end a game that is being played.
        call.Data.Do($"DELETE FROM plays WHERE profile = {child} AND number < (SELECT max(number) FROM plays) - {Remembered}");
        call.Data.Do($"""
            INSERT INTO plays (uuid, profile, lesson, activity, is_free, started)
            VALUES ({uuid}, {child}, {Names.Shorten(request.LessonId)}, {request.ActivityId}, {isFree}, {call.Now.ToUnixTimeMilliseconds()})
            """);
        return uuid;
    }

    private static void KeepFreeStars(Call call, string child, int activity, int stars) => call.Data.Do($"""
        INSERT INTO free_play (profile, activity, stars) VALUES ({child}, {activity}, {stars})
        ON CONFLICT DO UPDATE SET stars = max(stars, excluded.stars)
        """);
}
