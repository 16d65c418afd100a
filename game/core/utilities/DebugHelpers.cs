namespace App.Utilities;

/// <summary>Notes of features that go on after a failure.</summary>
public static class DebugHelpers
{
    public static void Log(object? message) => Zerin.Engine.Log.Info($"{message}");

    public static void Warning(object? message) => Zerin.Engine.Log.Warning($"{message}");

    public static void Error(object? message) => Zerin.Engine.Log.Error($"{message}");
}
