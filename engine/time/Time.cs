namespace Zerin.Engine;

/// <summary>The clocks of the running game. Game time moves in steps of 1/60 second; real time runs on by itself.</summary>
public static class Time
{
    /// <summary>Length of this step in seconds.</summary>
    public static float DeltaTime => Game.Current.DeltaTime;

    /// <summary>Game time: the sum of all steps, in seconds.</summary>
    public static double Now => Game.Current.Now;

    public static long StepCount => Game.Current.StepCount;

    /// <summary>Real seconds since some start. Never goes back.</summary>
    public static double RealNow => Game.Current.Devices.Clock.RealSeconds;

    public static DateTime UtcNow => Game.Current.Devices.Clock.UtcNow;
}
