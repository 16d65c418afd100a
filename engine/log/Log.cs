using System.Runtime.CompilerServices;

namespace Zerin.Engine;

/// <summary>
/// The game's log. What a person may want to know goes to the standard error stream at once, and every message to the
/// listeners of <see cref="Logged"/> on the frame loop, also when another thread wrote it. Queries of addresses and tokens are left
/// out; names of children and recordings are the writer's to leave out.
/// </summary>
public static class Log
{
    private static readonly ConditionalWeakTable<Exception, Exception> Shown = [];

    /// <summary>Raised once for each message, on the frame loop.</summary>
    public static event Action<LogEntry>? Logged
    {
        add => Game.Current.Messages.Logged += value;
        remove => Game.Current.Messages.Logged -= value;
    }

    public static void Info(string text, string? tag = null) => Write(LogKind.Info, text, "", tag);

    /// <summary>Not shown where the game was started: for those who look for a fault afterwards.</summary>
    public static void Detail(string text, string? tag = null) => LogBook.Current?.Add(new LogEntry(LogKind.Info, LogCleaner.Clean(text), "", tag));

    public static void Warning(string text, string? tag = null) => Write(LogKind.Warning, text, "", tag);

    public static void Error(string text, string? tag = null) => Write(LogKind.Error, text, Environment.StackTrace, tag);

    /// <summary>
    /// Where it came from is written once, however many pass it on; of one that was only made to be logged there is
    /// nothing to tell.
    /// </summary>
    public static void Exception(Exception exception, string? whatHappensNow = null) => Write(
        LogKind.Exception,
        whatHappensNow is null ? exception.Message : $"{whatHappensNow} ({exception.Message})",
        exception.ToString(),
        null,
        showsStack: Shown.TryAdd(exception, exception) && exception.StackTrace is not null);

    private static void Write(LogKind kind, string text, string stack, string? tag, bool showsStack = false)
    {
        var entry = new LogEntry(kind, LogCleaner.Clean(text), LogCleaner.Clean(stack), tag);
        Console.Error.WriteLine(kind == LogKind.Exception
            ? $"{kind}: {entry.Text}{Environment.NewLine}{entry.Stack}"
            : $"{kind}: {entry.Text}");
        LogBook.Current?.Add(entry);
    }
}
