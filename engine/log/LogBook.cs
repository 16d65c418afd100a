using System.Collections.Concurrent;

namespace Zerin.Engine;

/// <summary>The messages of one game that its listeners have not heard yet.</summary>
internal sealed class LogBook
{
    private static readonly AsyncLocal<LogBook?> OfThisWork = new();

    // Sound devices call on threads of their own, which know no game. A program has only one; tests have no devices.
    private static LogBook? _latest;

    private readonly ConcurrentQueue<LogEntry> _unheard = new();

    public LogBook() => _latest = this;

    public event Action<LogEntry>? Logged;

    /// <summary>The book of the game that this thread belongs to, or works for.</summary>
    public static LogBook? Current => Game.IsRunning ? Game.Current.Messages : OfThisWork.Value ?? _latest;

    /// <summary>Sends what the work of this thread will log to this game.</summary>
    public void TakeMessagesOfThisWork() => OfThisWork.Value = this;

    public void Add(LogEntry entry) => _unheard.Enqueue(entry);

    public void TellListeners()
    {
        // What a listener logs itself waits for the next step, so that it can't hold the loop.
        for (var count = _unheard.Count; count > 0 && _unheard.TryDequeue(out var entry); count--)
        {
            foreach (var listener in Logged?.GetInvocationList() ?? [])
            {
                Tell((Action<LogEntry>)listener, entry);
            }
        }
    }

    private static void Tell(Action<LogEntry> listener, LogEntry entry)
    {
        try
        {
            listener(entry);
        }
#pragma warning disable CA1031 // A failing listener must not log itself into a circle.
        catch (Exception e)
#pragma warning restore CA1031
        {
            Console.Error.WriteLine($"A listener of the log failed: {LogCleaner.Clean(e.ToString())}");
        }
    }
}
