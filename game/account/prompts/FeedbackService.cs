using App.Account.Prompts;
using BuildVariant.Scripts;

namespace App.Feedback.Scripts;

/// <summary>When parents are asked what they think of the game.</summary>
public sealed class FeedbackService() : PromptSchedule("feedback", "Feedback", sessionsBeforeFirstShow: 3, snoozeTime: TimeSpan.FromDays(6))
{
    /// <summary>Only editions of the game whose answers somebody reads ask.</summary>
    public static bool IsFeatureSupported => BuildVariantSystem.Config.FeedbackServiceEnabled;

    public override bool IsTimeToShow() => IsFeatureSupported && base.IsTimeToShow();
}
