namespace Zerin.Engine;

/// <summary>
/// Waiting on the frame loop. Every wait ends in a later step than the one that began it, and only early through the
/// token that was passed to it.
/// </summary>
public static class Loop
{
    /// <summary>Goes on in the next step, after the first starts of components added before.</summary>
    public static Task NextFrame(CancellationToken ct = default) => Game.Current.Waits.Until(0, ct);

    /// <summary>Waits in game time. A tween of the same length started beside it has ended by then.</summary>
    public static Task Delay(int milliseconds, CancellationToken ct) =>
        Game.Current.Waits.Until(milliseconds / 1000.0, ct);

    public static Task Delay(TimeSpan length, CancellationToken ct) =>
        Game.Current.Waits.Until(length.TotalSeconds, ct);

    /// <summary>The same wait with the unit of tweens: <c>await Loop.Seconds(0.35f, ct)</c>.</summary>
    public static Task Seconds(double seconds, CancellationToken ct) => Game.Current.Waits.Until(seconds, ct);

    /// <summary>Tests the condition once a step.</summary>
    public static Task Until(Func<bool> condition, CancellationToken ct) => Game.Current.Waits.Until(condition, ct);

    /// <summary>Goes on after the picture of this frame was drawn.</summary>
    public static Task EndOfFrame() => Game.Current.Waits.EndOfFrame();

    /// <summary>
    /// Waits for whichever ends first, and fails as it failed. Whoever is sent away meanwhile doesn't come back: the wait
    /// ends as cancelled, even where a task has ended in the same moment.
    /// </summary>
    public static async Task First(IEnumerable<Task> tasks, CancellationToken ct)
    {
#pragma warning disable RS0030 // Here its silence about a cancellation is made good.
        var first = await Task.WhenAny(tasks).WaitAsync(ct);
#pragma warning restore RS0030
        ct.ThrowIfCancellationRequested();
        await first;
    }

    /// <summary>
    /// Waits for the task, but no longer than the given real time, and says whether it ended. The task itself goes
    /// on; its late result or error is dropped.
    /// </summary>
    public static async Task<bool> WithTimeout(Task task, int milliseconds, CancellationToken ct)
    {
        var clock = Game.Current.Devices.Clock;
        var end = clock.PatienceSeconds + (milliseconds / 1000.0);
        await Until(() => task.IsCompleted || clock.PatienceSeconds >= end, ct);
        ct.ThrowIfCancellationRequested();
        if (!task.IsCompleted)
        {
            DropError(task);
            return false;
        }

        await task;
        return true;
    }

    /// <summary>
    /// Ends a task. Who waits for it goes on when the loop comes to them, not inside this call, and not only after another
    /// thread had time to pass it on.
    /// </summary>
    public static void Complete(TaskCompletionSource source) => Game.Current.Context.Complete(source);

    public static void Complete<T>(TaskCompletionSource<T> source, T result) => Game.Current.Context.Complete(source, result);

    /// <summary>Starts a flow that nobody waits for: runs up to its first wait at once, and logs its error.</summary>
    public static void Forget(Task task)
    {
        if (task.IsCompletedSuccessfully || task.IsCanceled)
        {
            return;
        }

        LogError(task);
    }

#pragma warning disable VSTHRD100 // Nobody awaits these two by design, and they catch everything.
    private static async void LogError(Task task)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
            // Cancelled is a normal end.
        }
#pragma warning disable CA1031 // The last catch of a forgotten task.
        catch (Exception e)
#pragma warning restore CA1031
        {
            Log.Exception(e, "An error ended a flow that nobody waits for; the game goes on.");
        }
    }

    internal static async void DropError(Task task)
    {
        try
        {
            await task;
        }
#pragma warning disable CA1031 // The caller has gone on without this task.
        catch (Exception)
#pragma warning restore CA1031
        {
            // Whoever waited for it said so.
        }
    }
#pragma warning restore VSTHRD100
}
