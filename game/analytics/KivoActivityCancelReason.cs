/*
 * The game's reasons for leaving an activity early, which AnalyticService translates for the
 * tracker.
 */
namespace Kivo.Analytics;

public enum KivoActivityCancelReason
{
    AppQuit = 0,
    BackButton = 1,
    Crash = 2,
}
