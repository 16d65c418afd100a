using Kivo.Analytics;
using Zerin.Engine;

namespace App.Activities.Frame;

/// <summary>Lets a call through once in a while, so that a button pressed twice counts once.</summary>
internal sealed class CallThrottle(string call, AnalyticService analyticService)
{
    private const int PeriodMilliseconds = 1000;

    // Real seconds never go back, unlike the computer's date.
    private double? _last;

    public bool LetsThrough()
    {
        var now = Time.RealNow;
        if (_last is { } last && now - last < PeriodMilliseconds / 1000.0)
        {
            analyticService.LogException(new InvalidOperationException(
                $"{call} is throttled to one call every {PeriodMilliseconds} milliseconds."));
            return false;
        }

        _last = now;
        return true;
    }
}
