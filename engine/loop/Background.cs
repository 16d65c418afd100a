namespace Zerin.Engine;

/// <summary>
/// The one place where the engine leaves the frame loop: decoding, reading files, the network. The work runs on
/// another thread; its result, its error or its cancellation arrives on the loop in a later step.
/// </summary>
public sealed class Background
{
    /// <summary>Pieces of work that the loop still waits for.</summary>
    internal int RunningCount { get; private set; }

    /// <summary>The work must not touch nodes, components or any of the engine's static faces but the log.</summary>
    public static async Task<T> Run<T>(Func<CancellationToken, Task<T>> work, CancellationToken ct)
    {
        var messages = Game.Current.Messages;
#pragma warning disable RS0030 // Everybody else comes here instead.
        var running = Task.Run(Work, CancellationToken.None);
#pragma warning restore RS0030
        await Until(() => running.IsCompleted || ct.IsCancellationRequested, CancellationToken.None);
        if (!running.IsCompleted)
        {
            Loop.DropError(running);
            throw new OperationCanceledException(ct);
        }

        return await running;

        Task<T> Work()
        {
            messages.TakeMessagesOfThisWork();
            return work(ct);
        }
    }

    public static Task<T> Run<T>(Func<T> work, CancellationToken ct) => Run(_ => Task.FromResult(work()), ct);

    /// <summary>
    /// Work that the loop does not wait for, such as unpacking a long sound while its start plays. May be begun on any
    /// thread. What mostly waits itself gets a thread of its own.
    /// </summary>
    internal static Task Begin(Action work, bool mostlyWaits = false)
    {
        var messages = LogBook.Current;
        var kind = mostlyWaits ? TaskCreationOptions.LongRunning : TaskCreationOptions.None;
        return Task.Factory.StartNew(Work, CancellationToken.None, kind, TaskScheduler.Default);

        void Work()
        {
            messages?.TakeMessagesOfThisWork();
            Guard.Run(static begun => begun(), work, "work beside the loop");
        }
    }

    /// <summary>
    /// Does a number of pieces on all cores, and returns when the last one is done: for what the next picture needs.
    /// </summary>
    internal static void Together(int count, Action<int> piece) => Parallel.For(0, count, piece);

    /// <summary>Waits on the loop for work that runs beside it.</summary>
    internal static async Task Until(Func<bool> hasComeSoFar, CancellationToken ct)
    {
        var background = Game.Current.Single<Background>();
        background.RunningCount++;
        try
        {
            await Loop.Until(hasComeSoFar, ct);
        }
        finally
        {
            background.RunningCount--;
        }
    }
}
