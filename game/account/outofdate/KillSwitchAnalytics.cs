/*
 * Reports a press of the update button under fixed names; OutOfDateMobile calls it when its parent
 * gate is passed.
 */
using Kivo.Analytics;

namespace App.KillSwitch.Scripts;

public sealed class KillSwitchAnalytics(AnalyticService analyticService)
{
    public void LogUpdateAppButtonInteracted() => analyticService.LogElementInteracted(
        "button", "UpdateAppButton", "KillSwitchUpdateApp", "Update App", "KillSwitchPage:UpdateAppButton", "OutOfDateMobile_UpdateAppButton");
}
