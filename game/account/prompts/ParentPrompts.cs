using App.Feedback.Scripts;
using App.RateThisApp.Scripts;
using Zerin.State;

namespace App.Account.Prompts;

/// <summary>What parents are asked when their child comes to the path: one question at most.</summary>
public static class ParentPrompts
{
    public static bool AreDue => IsRatingDue || GlobalContext.Context.Find<FeedbackService>()?.IsTimeToShow() == true;

    private static bool IsRatingDue => GlobalContext.Context.Find<RateAppService>()?.IsTimeToShow() == true;

    /// <summary>Ends when the question is shown. <paramref name="onComplete"/> is called when it is answered.</summary>
    public static Task Show(Action onComplete) =>
        IsRatingDue ? RateThisAppUtility.ShowRateThisApp(onComplete) : FeedbackUtility.ShowFeedbackHelpCenter(onComplete);
}
