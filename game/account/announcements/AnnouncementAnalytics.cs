/*
 * Passes the id of an announcement that was viewed or interacted with on to AnalyticService,
 * keeping nothing itself.
 */
using Kivo.Analytics;

namespace App.Announcements.Scripts;

public sealed class AnnouncementAnalytics(AnalyticService analyticService)
{
    public void LogAnnouncementViewed(string announcementId) => analyticService.LogAnnouncementView(announcementId);

    public void LogAnnouncementInteracted(string announcementId) => analyticService.LogAnnouncementInteract(announcementId);
}
