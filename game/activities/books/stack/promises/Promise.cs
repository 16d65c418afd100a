using System.Runtime.ExceptionServices;
using Zerin.Engine;
using Zerin.Promises.V1.Core.Events;
using Zerin.Promises.V1.Core.Exceptions;
using Zerin.Promises.V1.Interfaces;

namespace Zerin.Promises.V1.Core;

/// <summary>
/// Something that ends later, with success or with an error. Everything runs at once inside the call that ends it, or that
/// attaches to an ended one: a book's clock must not move between a picture's arrival and its showing.
/// </summary>
public class Promise : IPromise
{
    private const string AlreadyResolved = "Can't {0} a promise; promise has already resolved";
    private const string AlreadyFailed = "Can't {0} a promise; promise has already failed with error {1}";

    private readonly List<Action> _pureResolveHandlers = [];
    private readonly List<PromiseCatchHandler> _catchHandlers = [];
    private readonly List<Action> _finallyHandlers = [];
    private readonly List<Action<float>> _progressHandlers = [];
    private float _progress;

    public Promise() => NotifyTransitionStateChanged(PromiseTransistionState.Initialized);

    public Promise(string name) : this() => Name = name;

    public event EventHandler<PromiseCancelRequestedEventArgs>? CancelRequested;

    /// <summary>A failure that nobody took, as <see cref="Done()"/> found out.</summary>
    public static event EventHandler<UncaughtExceptionEventArgs>? UncaughtExceptionThrown
    {
        add => Own.UncaughtExceptionThrown += value;
        remove => Own.UncaughtExceptionThrown -= value;
    }

    public static event EventHandler<PromiseStateChangedEventArgs>? PromiseStateChanged
    {
        add => Own.PromiseStateChanged += value;
        remove => Own.PromiseStateChanged -= value;
    }

    public string? Name { get; set; }

    public PromiseState State { get; protected set; }

    public Exception? Error { get; protected set; }

    private static Listeners Own => Game.Current.Single<Listeners>();

    public static Promise Resolved()
    {
        var promise = new Promise();
        promise.Resolve();
        return promise;
    }

    public static Promise Failed(Exception e)
    {
        var promise = new Promise();
        promise.Fail(e);
        return promise;
    }

    public virtual void Resolve()
    {
        CheckPending("resolve");
        Settle(PromiseState.Resolved, static () => { });
    }

    public void Fail(Exception exception)
    {
        CheckPending("fail");
        Error = exception;
        State = PromiseState.Failed;
        NotifyTransitionStateChanged(PromiseTransistionState.FailedBeforeCallbacks);
        foreach (var handler in _catchHandlers.Where(handler => handler.Type.IsInstanceOfType(exception)))
        {
            handler.Callback(exception);
        }

        End(PromiseTransistionState.FailedAfterCallbacks);
    }

    public IPromise Then(Action? callback)
    {
        if (State == PromiseState.Resolved)
        {
            callback?.Invoke();
        }
        else if (callback is not null)
        {
            _pureResolveHandlers.Add(callback);
        }

        return this;
    }

    public IPromise Then(Func<IPromise> callback) => Chain(callback);

    public IPromise<T> Then<T>(Func<IPromise<T>> callback) => Chain(callback);

    public IPromise Catch(Action<Exception>? callback) => Catch<Exception>(callback);

    public IPromise Catch<TException>(Action<TException>? callback) where TException : Exception
    {
        if (callback is null)
        {
            return this;
        }

        if (State == PromiseState.Pending)
        {
            _catchHandlers.Add(new(typeof(TException), error => callback((TException)error)));
        }
        else if (Error is TException error)
        {
            callback(error);
        }

        return this;
    }

    public IPromise Finally(Action? callback)
    {
        if (State != PromiseState.Pending)
        {
            callback?.Invoke();
        }
        else if (callback is not null)
        {
            _finallyHandlers.Add(callback);
        }

        return this;
    }

    public IPromise Progress(Action<float> progressHandler)
    {
        _progressHandlers.Add(progressHandler);
        return this;
    }

    public void Done() => Catch(e =>
    {
        // This handler is one of them.
        if (_catchHandlers.Count(handler => handler.Type.IsInstanceOfType(e)) > 1)
        {
            return;
        }

        if (!Own.Tell(this, e))
        {
            ExceptionDispatchInfo.Throw(e);
        }
    });

    public void Done(Action callback)
    {
        Then(callback);
        Done();
    }

    public void SetProgress(float value)
    {
        if (State != PromiseState.Pending)
        {
            throw new PromiseException($"Failed to set progress, invalid promise state {State}");
        }

        _progress = value;
        foreach (var handler in _progressHandlers)
        {
            handler(value);
        }
    }

    public float GetProgress() => _progress;

    /// <summary>Only asks: it is up to whoever does the work to stop and to fail with a <see cref="PromiseCanceledException"/>.</summary>
    public void RequestCancel()
    {
        if (State == PromiseState.Pending)
        {
            CancelRequested?.Invoke(this, new());
        }
    }

    public IPromise Chain(Func<IPromise> callback)
    {
        var whole = new Promise();
        Then(() => Follow(callback, whole, next => next.Then(whole.Resolve)));
        PassOn(this, whole);
        return whole;
    }

    public IPromise<T> Chain<T>(Func<IPromise<T>> callback)
    {
        var whole = new Promise<T>();
        Then(() => Follow(callback, whole, next => next.Then(value => whole.Resolve(value))));
        PassOn(this, whole);
        return whole;
    }

    public IPromise Sequence(IReadOnlyList<Func<IPromise>> promises)
    {
        if (promises.Count == 0)
        {
            Resolve();
            return this;
        }

        RunInTurn(promises, static _ => { }, Resolve);
        return this;
    }

    public IPromise All(IReadOnlyCollection<IPromise> promises)
    {
        var resolved = 0;
        Attend(promises, () =>
        {
            if (++resolved == promises.Count && State == PromiseState.Pending)
            {
                Resolve();
            }
        }, FailIfPending);
        return this;
    }

    public IPromise Any(IReadOnlyCollection<IPromise> promises)
    {
        var isSettled = false;
        Attend(promises, () => Once(Resolve), e => Once(() => Fail(e)));
        return this;

        void Once(Action settle)
        {
            if (!isSettled)
            {
                isSettled = true;
                settle();
            }
        }
    }

    protected virtual void ClearPromiseHandlers()
    {
        _pureResolveHandlers.Clear();
        _catchHandlers.Clear();
        _finallyHandlers.Clear();
        _progressHandlers.Clear();
        CancelRequested = null;
    }

    protected void NotifyTransitionStateChanged(PromiseTransistionState promiseTransistionState) => Own.Tell(this, promiseTransistionState);

    /// <param name="callFirst">Calls those who wait for a value.</param>
    private protected void Settle(PromiseState state, Action callFirst)
    {
        State = state;
        NotifyTransitionStateChanged(PromiseTransistionState.ResolvedBeforeCallbacks);
        callFirst();
        _pureResolveHandlers.ForEach(static handler => handler());
        End(PromiseTransistionState.ResolvedAfterCallbacks);
    }

    private protected void CheckPending(string deed, string value = "")
    {
        switch (State)
        {
            case PromiseState.Resolved:
                throw new InvalidOperationException(string.Format(null, AlreadyResolved, deed) + value);
            case PromiseState.Failed:
                throw new InvalidOperationException(string.Format(null, AlreadyFailed, deed, Error));
        }
    }

    private protected static void Follow<TPromise>(Func<TPromise> begin, Promise whole, Action<TPromise> resolve) where TPromise : class, IPromise
    {
        if (Begin(begin, whole.Fail) is not { } next)
        {
            return;
        }

        next.Catch(whole.Fail);
        resolve(next);
        whole.CancelRequested += (_, _) => next.RequestCancel();
    }

    private protected static void PassOn(Promise first, Promise whole)
    {
        first.Catch(whole.Fail);
        whole.CancelRequested += (_, _) => first.RequestCancel();
    }

    /// <summary>Calls the next factory once the promise of the one before has resolved.</summary>
    private protected void RunInTurn(IReadOnlyList<Func<IPromise>> factories, Action<IPromise> begun, Action finish)
    {
        var index = 0;
        IPromise? current = null;
        BeginNext();
        CancelRequested += (_, _) => current?.RequestCancel();

        void BeginNext()
        {
            // One that has resolved already begins the next step in here.
            if (Begin(factories[index], FailIfPending) is not { } step)
            {
                return;
            }

            current = step;
            begun(step);
            step.Then(GoOn);
            step.Catch(FailIfPending);
        }

        void GoOn()
        {
            if (++index < factories.Count)
            {
                BeginNext();
            }
            else
            {
                finish();
            }
        }
    }

    /// <summary>A step that throws has failed like one whose promise does: else whoever waits for the whole would wait for ever.</summary>
    private static TPromise? Begin<TPromise>(Func<TPromise> step, Action<Exception> fail) where TPromise : class, IPromise
    {
        try
        {
            return step();
        }
#pragma warning disable CA1031 // Whatever went wrong is told to those who wait.
        catch (Exception e)
#pragma warning restore CA1031
        {
            fail(e);
            return null;
        }
    }

    private void FailIfPending(Exception e)
    {
        if (State == PromiseState.Pending)
        {
            Fail(e);
        }
    }

    private void Attend(IReadOnlyCollection<IPromise> promises, Action resolved, Action<Exception> failed)
    {
        foreach (var promise in promises)
        {
            promise.Then(resolved);
            promise.Catch(failed);
        }

        if (promises.Count == 0)
        {
            Resolve();
        }

        CancelRequested += (_, _) =>
        {
            foreach (var promise in promises)
            {
                promise.RequestCancel();
            }
        };
    }

    private void End(PromiseTransistionState how)
    {
        _finallyHandlers.ForEach(static handler => handler());
        ClearPromiseHandlers();
        NotifyTransitionStateChanged(how);
    }

    /// <param name="Type">The kind of errors that it takes.</param>
    private readonly record struct PromiseCatchHandler(Type Type, Action<Exception> Callback);

    private sealed class Listeners
    {
        public event EventHandler<UncaughtExceptionEventArgs>? UncaughtExceptionThrown;
        public event EventHandler<PromiseStateChangedEventArgs>? PromiseStateChanged;

        public bool Tell(Promise promise, Exception e)
        {
            UncaughtExceptionThrown?.Invoke(promise, new(e));
            return UncaughtExceptionThrown is not null;
        }

        public void Tell(Promise promise, PromiseTransistionState state)
        {
            if (PromiseStateChanged is { } listeners)
            {
                listeners(promise, new(promise, state));
            }
        }
    }
}
