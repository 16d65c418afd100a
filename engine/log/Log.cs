using System.Collections.Concurrent;

namespace Zerin.Engine;

/// <summary>
/// The game's log. Every message goes to the standard error stream at once, and to the listeners of
/// <see cref="Logged"/> on the frame loop, also when another thread wrote it. Never log tokens, addresses with
/// queries, names of children or recordings.
/// </summary>
public static class Log
{
    private static readonly ConcurrentQueue<LogEntry> Unheard = new();

    [ThreadStatic]
    private static bool _isTelling;

    /// <summary>Raised once for each message, on the frame loop.</summary>
    public static event Action<LogEntry>? Logged;

    /// <summary>The least important kind that is also written to the standard error stream.</summary>
    public static LogKind Loudness { get; set; } = LogKind.Info;

    public static void Info(string text, string? tag = null) => Write(new(LogKind.Info, text, "", tag));

    public static void Warning(string text, string? tag = null) => Write(new(LogKind.Warning, text, "", tag));

    public static void Error(string text, string? tag = null) =>
        Write(new(LogKind.Error, text, Environment.StackTrace, tag));

    public static void Exception(Exception exception, string? whatHappensNow = null) => Write(new(
        LogKind.Exception,
        whatHappensNow is null ? exception.Message : $"{whatHappensNow} ({exception.Message})",
        exception.ToString(),
        null));

    internal static void TellListeners()
    {
        if (_isTelling)
        {
            return;
        }

        _isTelling = true;
        while (Unheard.TryDequeue(out var entry))
        {
            try
            {
                Logged?.Invoke(entry);
            }
#pragma warning disable CA1031 // A failing listener must not log itself into a circle.
            catch (Exception e)
#pragma warning restore CA1031
            {
                Console.Error.WriteLine($"A listener of the log failed: {e}");
            }
        }

        _isTelling = false;
    }

    private static void Write(LogEntry entry)
    {
        if (entry.Kind >= Loudness)
        {
            Console.Error.WriteLine(entry.Kind == LogKind.Exception
                ? $"{entry.Kind}: {entry.Text}{Environment.NewLine}{entry.Stack}"
                : $"{entry.Kind}: {entry.Text}");
        }

        Unheard.Enqueue(entry);
    }
}
