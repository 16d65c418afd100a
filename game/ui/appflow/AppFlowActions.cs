using App.CoreServices.Identity;
using App.UI.Kit;
using Kivo.Api;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.AppFlowActions;

/// <summary>The only ways in which the game restarts, ends or signs out.</summary>
public static class AppFlowActions
{
    /// <summary>Drops everything and begins again with the first scene.</summary>
    public static void RestartApp()
    {
        // First of all, so that nothing of this run wakes up in the next one.
        Application.BeginRun();
        try
        {
            GlobalContext.Need<Navigator>().Close();
        }
        catch (BindingException)
        {
            Log.Error("No navigator is bound to the context!");
        }
        finally
        {
            GlobalContext.Context.Clear();
            Scene.Load(0);
            Afterimage.Leave();
        }
    }

    public static void QuitApp() => Application.Quit();

    /// <summary>Signs out here whatever the server says to it. Without a session nothing happens, not even the restart.</summary>
    public static async Task Logout(bool restart)
    {
        var authentication = GlobalContext.Need<AuthenticationService>();
        if (string.IsNullOrEmpty(authentication.GetStoredToken()))
        {
            Log.Warning("Attempting to logout with a null/blank token. Skipping.");
            return;
        }

        var run = Application.RunToken;
        try
        {
            await authentication.SignOut();
        }
        catch (ApiException e)
        {
            Log.Exception(e, "Handling...");
        }
        finally
        {
            authentication.StoreToken("");
            if (restart && !run.IsCancellationRequested)
            {
                RestartApp();
            }
        }
    }
}
