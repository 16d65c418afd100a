namespace Zerin.Engine;

/// <summary>Keeps the loop alive: an error ends the one callback that made it, and is logged.</summary>
internal static class Guard
{
    /// <summary>Says whether the callback came to its own end.</summary>
    public static bool Run<T>(Action<T> callback, T argument, string what)
    {
        try
        {
            callback(argument);
            return true;
        }
        catch (OperationCanceledException)
        {
            // Cancelled is a normal end.
        }
#pragma warning disable CA1031 // This is the place that catches everything, so that nothing stops the loop.
        catch (Exception e)
#pragma warning restore CA1031
        {
            var whose = argument is Component { HasNode: true } component
                ? $" of {component.GetType().Name} on '{component.Node}'"
                : "";
            Log.Exception(e, $"An error ended {what}{whose}; the game goes on.");
        }

        return false;
    }

    /// <summary>Calls every listener, also after one that made an error.</summary>
    public static void RunAll(Action? listeners, string what)
    {
        foreach (var listener in listeners?.GetInvocationList() ?? [])
        {
            Run(static call => call(), (Action)listener, what);
        }
    }

    /// <summary>Null when the callback made an error.</summary>
    public static T? Get<T>(Func<T?> callback, string what) where T : class
    {
        T? result = null;
        Run(get => result = get(), callback, what);
        return result;
    }
}
