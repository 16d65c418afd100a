using Zerin.Engine;

namespace App.Utilities;

/// <summary>Notes for developers. Only development builds write them.</summary>
public static class DebugHelpers
{
    public static void Log(object? message) => Write(Zerin.Engine.Log.Info, message);

    public static void Warning(object? message) => Write(Zerin.Engine.Log.Warning, message);

    public static void Error(object? message) => Write(Zerin.Engine.Log.Warning, message);

    private static void Write(Action<string, string?> write, object? message)
    {
        if (Application.IsDevelopment)
        {
            write(message?.ToString() ?? "", null);
        }
    }
}
