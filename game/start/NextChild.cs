using App.Account;
using App.Activities;
using App.Loading;
using App.LoginRouting;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.Start;

/// <summary>
/// Goes on with another child when the family has lost the one who played, such as by the parents' page. No screen of the one,
/// and no way back to it, stays for the other.
/// </summary>
internal static class NextChild
{
    public static void GoOn()
    {
        // A game that has begun is played to the end, and its stars belong to who began it. It leads back to a page that is
        // built anew, for the next child.
        if (Scene.FindAll<Activity>().FirstOrDefault() is { } game)
        {
            GlobalContext.Need<AccountModel>().Analytics.SetUserId(game.PlayedBy);
        }
        else
        {
            Loop.Forget(OpenPath(Application.RunToken));
        }
    }

    private static async Task OpenPath(CancellationToken ct)
    {
        // Whoever asked for the family goes on with it first, and may open a page.
        await Loop.NextFrame(ct);
        var (navigator, profiles) = (GlobalContext.Need<Navigator>(), GlobalContext.Need<AccountModel>().ProfileModel);
        Afterimage.Leave();
        Loop.Forget(GlobalContext.Need<ILoadingScreen>().ShowFull(LoadingScreenType.DEFAULT));
        navigator.PopAll();
        navigator.PushNamed(profiles.ActiveProfileUuid is null ? "Onboarding" : "LearningPathBridge");
        await LoginRoutingService.SpeakLanguageOf(profiles).WaitAsync(ct);
    }
}
