using App.Account.Prompts;
using App.RateThisApp.Scripts.Plugin;
using R3;
using Zerin.Engine;

namespace App.RateThisApp.Scripts;

/// <summary>When parents are asked to rate the game. Only phones and tablets have a store that asks for it.</summary>
public sealed class RateAppService() : PromptSchedule("rate_app", "Rate App", sessionsBeforeFirstShow: 2, snoozeTime: TimeSpan.FromDays(2))
{
    public override bool IsTimeToShow() => Platform.Current.IsMobile && base.IsTimeToShow();

    public Observable<Unit> RequestStoreReview() => new RateAppPlugin().RequestStoreReview();
}
