namespace App.AppFlowActions;

/// <summary>The only ways in which the game restarts, ends or signs out.</summary>
public static class AppFlowActions
{
    public static void RestartApp() => throw new NotImplementedException();

    public static void QuitApp() => Zerin.Engine.Application.Quit();

    public static Task Logout(bool restart) => throw new NotImplementedException();
}
