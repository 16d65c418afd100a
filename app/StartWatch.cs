using System.Diagnostics;
using System.Globalization;
using App.Loading;
using App.SplashScreen;
using Zerin.Engine;
using Zerin.State;

namespace Kivo.Desktop;

/// <summary>Measures how long a child waits for the first picture and for the learning path.</summary>
internal static class StartWatch
{
    private static readonly string[] OnTheWay = ["LearningPath_Bridge", "LearningPath_Ftue"];

    public static async Task TellHowLongTheStartTook()
    {
        // The scene is built in the first frame and drawn in the second.
        await Loop.EndOfFrame();
        await Loop.EndOfFrame();
        var firstPicture = SecondsOfProcess();
        await Loop.Until(IsPathOpen, CancellationToken.None); // A lost connection may begin the game again; the child goes on waiting.
        Log.Info(string.Create(
            CultureInfo.InvariantCulture, $"The first picture came after {firstPicture:0.00} s. The learning path opened after {SecondsOfProcess():0.00} s."));
        while (true)
        {
            await Loop.Until(static () => !IsPathThere(), CancellationToken.None);
            await Loop.Until(IsPathOpen, CancellationToken.None);
            Log.Info("The learning path is open again.");
        }
    }

    private static double SecondsOfProcess()
    {
        using var process = Process.GetCurrentProcess();
        return (DateTime.Now - process.StartTime).TotalSeconds;
    }

    /// <summary>While it is open, this is asked in every step.</summary>
    private static bool IsPathThere() =>
        Scene.Active.Name.StartsWith("LearningPath_", StringComparison.Ordinal) && !OnTheWay.Contains(Scene.Active.Name) &&
        GlobalContext.Context.Find<ILoadingScreen>()?.IsFullLayoutUp() == false;

    private static bool IsPathOpen() => IsPathThere() && !Scene.FindAll<SplashScreen>().Any();
}
