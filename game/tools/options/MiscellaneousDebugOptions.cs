using System.ComponentModel;
using App.Account;
using App.CoreServices.Webview;
using App.Feedback.Scripts;
using App.RateThisApp.Scripts;
using App.Tools.Panel;
using BuildVariant.Scripts;
using Kivo.Analytics;
using Localization.Scripts;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.DebugMenu;

/// <summary>What comes seldom by itself: prompts, old versions, restarts.</summary>
[DisplayName("More")]
public sealed class MiscellaneousDebugOptions
{
    private const string AttributionCall = "webview://adjustAttributionData";

    [Category("System")]
    [DisplayName("Device")]
    public string DeviceId => Application.DeviceId;

    [DisplayName("Change the language")]
    public void ToggleLanguage()
    {
        LocalizationSystem.ToggleLanguage();
        Scene.Load(Scene.Active.Name);
    }

    [DisplayName("Page of an old version")]
    public void GoToKillSwitch()
    {
        DebugPanel.Hide();
        GlobalContext.Need<Navigator>().PushNamed("ClientOutOfDate");
    }

    [DisplayName("Restart the game")]
    public void Reboot()
    {
        DebugPanel.Hide();
        AppFlowActions.AppFlowActions.RestartApp();
    }

    [DisplayName("Raise an error")]
    public void ForceCrashNonFatal() => throw new InvalidOperationException("This is a test crash, ignore.");

    [DisplayName("Forget what books have fetched")]
    public void ClearCache()
    {
        foreach (var file in Folders.Current.Cache.List("AppCache"))
        {
            Folders.Current.Cache.Delete(file);
        }
    }

    [Category("Rate this app")]
    [DisplayName("Show the question")]
    public Task ShowRateThisAppPopup() => AfterHiding(static () => RateThisAppUtility.ShowRateThisApp(null));

    [DisplayName("Forget that it was shown")]
    public void ResetRateThisApp() => GlobalContext.Need<RateAppService>().Reset();

    [DisplayName("Log its state")]
    public void PrintRateThisAppState() => GlobalContext.Need<RateAppService>().PrintState();

    [Category("Feedback")]
    [DisplayName("Show feedback with the help centre")]
    public Task ShowFeedback() => AfterHiding(static () => FeedbackUtility.ShowFeedbackHelpCenter(null));

    [DisplayName("Show feedback alone")]
    public Task ShowRateFeedback() => AfterHiding(static () => FeedbackUtility.ShowFeedback(null));

    [DisplayName("Show the help centre")]
    public Task ShowHelpCenter() => AfterHiding(static () => FeedbackUtility.ShowHelpCenter(null));

    [DisplayName("Forget that feedback was asked for")]
    public void ResetFeedback() => GlobalContext.Need<FeedbackService>().Reset();

    [DisplayName("Log the state of feedback")]
    public void PrintFeedbackState() => GlobalContext.Need<FeedbackService>().PrintState();

    [Category("Messages of pages")]
    [DisplayName("Attribution")]
    public void SendAdjustAppCall() => Simulate($"{AttributionCall}?request=testing");

    [DisplayName("Attribution, garbled")]
    public void SendMalformedAdjustAppCall() => Simulate($"{AttributionCall}///?req?uest=testingda?  =sda");

    [DisplayName("Attribution, empty")]
    public void SendBlankAdjustAppCall() => Simulate(AttributionCall);

    [DisplayName("Sign in, as if for the first time")]
    public void LogFirstSignIn()
    {
        var config = BuildVariantSystem.Config;
        GlobalContext.Need<AnalyticService>().LogSignIn(config.AdjustTokens?.SignIn, GlobalContext.Need<AccountModel>().UserToProductUuid ?? "", config.ZerinProductUuid ?? "");
    }

    private static void Simulate(string message) => GlobalContext.Need<WebviewService>().SimulateAppCall(new PageMessage(message));

    private static Task AfterHiding(Func<Task> show)
    {
        DebugPanel.Hide();
        return show();
    }
}
