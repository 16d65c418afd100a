using Zerin.AssetManagement;
using Zerin.Engine;

namespace App.Feedback.Scripts;

/// <summary>Opens the questions to the parents. Each call ends when its popup is shown, not when it closes.</summary>
public static class FeedbackUtility
{
    public const string FeedbackPopupKey = "feedback_popup";
    public const string HelpCenterPopupKey = "help_center_popup";
    public const string FeedbackHelpCenterPopupKey = "feedback_help_center_popup";
    public const string ConfirmationPopupKey = "feedback_confirmation_popup";

    public static Task ShowFeedback(Action? onComplete) => LoadPopup(FeedbackPopupKey, onComplete);

    public static Task ShowHelpCenter(Action? onComplete) => LoadPopup(HelpCenterPopupKey, onComplete);

    public static Task ShowFeedbackHelpCenter(Action? onComplete) => LoadPopup(FeedbackHelpCenterPopupKey, onComplete);

    public static Task ShowConfirmation(Action? onComplete) => LoadPopup(ConfirmationPopupKey, onComplete);

    /// <summary>Null, and already complete, when it can't be loaded: nobody may wait for a question that never comes.</summary>
    public static async Task<IPopup?> LoadPopup(string popupAddress, Action? onComplete)
    {
        var blueprint = await AddressableHelpers.GetAssetByAddress<NodeTemplate>(popupAddress);
        if (blueprint.Result is not { } template)
        {
            onComplete?.Invoke();
            return null;
        }

        var popup = template.Instantiate<IPopup>();
        popup.ShowPopup(onComplete, blueprint);
        return popup;
    }
}
