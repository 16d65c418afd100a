/*
 * Creates chests from a template, passes the request for a prize to the bootstrapper, and logs
 * what was earned. Report needs the response that Earn gave for the same prize. It logs tickets
 * first, then awards, and goes on to the progress of lesson, unit and level only if the prize's
 * node completes the lesson.
 */
using System.Numerics;
using App.LearningPath.Scripts.Analytics;
using Kivo.Analytics;
using Zerin.Engine;

namespace App.LearningPath.Scripts.UI;

/// <summary>Puts chests onto the path, and gives children what is in them.</summary>
public sealed class Prizes : Component
{
    private const float VerticalOffset = 0.25f;
    private const float Depth = -5;
    private const string Ticket = "ticket";
    private const string Source = "lesson_reward";

    public required LearningPathBootstrapper Api { get; init; }

    public required AnalyticService AnalyticService { get; init; }

    public required NodeTemplate ChestTemplate { get; init; }

    public Chest GetChest(Vector3 pos)
    {
        var chest = ChestTemplate.Instantiate<Chest>(Node);
        // The chest sits a little above the given point and at a fixed depth; the depth of the
        // point itself is dropped.
        chest.Node.Position = new(pos.X, pos.Y + VerticalOffset, Depth);
        return chest;
    }

    public Task<PsLesson.EarnPrizeResponse> Earn(PrizeData prize) => Api.EarnPrize(prize);

    /// <summary>What the child has earned, and how far it has come with it.</summary>
    public void Report(PrizeData prize, PsLesson.EarnPrizeResponse response, LearningPathModel unit)
    {
        // Parts of the response may be null; empty texts and a balance of 0 are logged in their
        // place.
        var (transaction, balance, lessonId) =
            (response.TicketsInfo?.TransactionUuid ?? "", response.TicketsInfo?.NewTicketTotal ?? 0, response.LessonInfo?.LessonId ?? "");
        AnalyticService.LogCurrencySource(transaction, Ticket, prize.Node.Contents?.Tickets ?? 0, balance, Source, lessonId);
        foreach (var award in response.AwardInfo)
        {
            // Each award is logged as one piece with a balance of 1, under the same transaction as
            // the tickets.
            AnalyticService.LogCurrencySource(transaction, award, 1, 1, Source, lessonId);
        }

        if (prize.Node.DoesCompleteLesson)
        {
            ReportProgress(prize.LessonId, response.LessonInfo ?? new(), unit);
        }
    }

    private void ReportProgress(string lessonId, PsLesson.PrizeLessonInfo lesson, LearningPathModel unit)
    {
        var tracker = new LearningPathEventTracker(AnalyticService);
        // These come from the lesson that is current at the time of the call, while the lesson's
        // id comes from the prize.
        var (levelId, number) = (unit.CurrentLesson.PathId, unit.CurrentLesson.Unit);
        tracker.LogLessonComplete(levelId, number, lessonId);
        if (lesson.DoesCompleteUnit)
        {
            tracker.LogUnitComplete(levelId, number, $"{unit.GetCurrentEnvironment}");
            // A completed level is reported only together with a completed unit.
            if (lesson.DoesCompleteLevel)
            {
                tracker.LogLevelComplete(levelId);
            }
        }
    }
}
