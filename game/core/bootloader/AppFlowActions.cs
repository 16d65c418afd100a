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
            GlobalContext.Context.GetBinding<Navigator>().Value.PopAll();
        }
        catch (BindingException)
        {
            Log.Error("No navigator is bound to the context!");
        }
        finally
        {
            GlobalContext.Context.Clear();
            Scene.Load(0);
        }
    }

    public static void QuitApp() => Application.Quit();

    public static Task Logout(bool restart) => throw new NotImplementedException();
}
