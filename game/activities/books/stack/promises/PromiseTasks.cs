using Zerin.Engine;
using Zerin.Promises.V1.Core;
using Zerin.Promises.V1.Core.Exceptions;
using Zerin.Promises.V1.Interfaces;

namespace App.Activities.Books.Stack.Promises;

/// <summary>The bridge between promises and the tasks with which the rest of the game waits.</summary>
public static class PromiseTasks
{
    /// <summary>Does the work as a task. Who asks the promise to cancel ends the task and gets a <see cref="PromiseCanceledException"/>.</summary>
    public static Promise<T> Run<T>(string name, Func<CancellationToken, Task<T>> work)
    {
        var promise = new Promise<T>(name);
        Loop.Forget(Work(promise, work));
        return promise;
    }

    /// <summary>Waits as a task.</summary>
    public static Task Wait(this IPromiseBase promise, CancellationToken ct)
    {
        var end = new TaskCompletionSource();
        promise.Then(() => end.TrySetResult());
        promise.Catch(e => end.TrySetException(e));
        return end.Task.WaitAsync(ct);
    }

    /// <summary>Waits as a task for what the promise brings. Cancelling it cancels the promise.</summary>
    public static async Task<T> Get<T>(this IPromiseBase<T> promise, CancellationToken ct)
    {
        using var stop = ct.Register(promise.RequestCancel);
        await promise.Wait(ct);
        return promise.Value!; // It has resolved.
    }

    private static async Task Work<T>(Promise<T> promise, Func<CancellationToken, Task<T>> work)
    {
        using var stop = CancellationTokenSource.CreateLinkedTokenSource(Application.RunToken);
        promise.CancelRequested += Cancel;
        T result;
        try
        {
            result = await work(stop.Token);
        }
#pragma warning disable CA1031 // Whatever went wrong is told to those who wait.
        catch (Exception e)
#pragma warning restore CA1031
        {
            if (promise.State == PromiseState.Pending)
            {
                promise.Fail(e);
            }

            return;
        }

        if (promise.State == PromiseState.Pending)
        {
            promise.Resolve(result);
        }

        void Cancel(object? sender, EventArgs e)
        {
            promise.Fail(new PromiseCanceledException());
            stop.Cancel();
        }
    }
}
