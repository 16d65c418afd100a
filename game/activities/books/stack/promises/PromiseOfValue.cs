using Zerin.Promises.V1.Core.Exceptions;
using Zerin.Promises.V1.Interfaces;

namespace Zerin.Promises.V1.Core;

/// <summary>A promise that brings a value.</summary>
public class Promise<T> : Promise, IPromise<T>, IDisposable
{
    private const string WrongSequence =
        "You can only use Sequence(IEnumerable<Func<IPromise>> promises) with IPromise<IEnumerable<IPromise>>";

    private readonly List<Action<T>> _resolveHandlers = [];

    public Promise() { }

    public Promise(string name) : base(name) { }

    public T? Value { get; private set; }

    public static Promise<T> Resolved(T value)
    {
        var promise = new Promise<T>();
        promise.Resolve(value);
        return promise;
    }

    public static new Promise<T> Failed(Exception e)
    {
        var promise = new Promise<T>();
        promise.Fail(e);
        return promise;
    }

    /// <summary>With the default of the value's type.</summary>
    public override void Resolve() => Resolve(default!); // Whoever ends it so knows that there is nothing to read.

    public void Resolve(T value)
    {
        CheckPending("resolve", $" with value {Value}");
        Value = value;
        Settle(PromiseState.Resolved, () => _resolveHandlers.ForEach(handler => handler(value)));
    }

    public IPromise<T> Then(Action<T>? callback)
    {
        if (State == PromiseState.Resolved)
        {
            callback?.Invoke(Value!); // It came with the resolution.
        }
        else if (callback is not null)
        {
            _resolveHandlers.Add(callback);
        }

        return this;
    }

    public IPromise<T2> Then<T2>(Func<T, IPromise<T2>> callback) => Chain(callback);

    public IPromise<T2> Chain<T2>(Func<T, IPromise<T2>> callback)
    {
        var whole = new Promise<T2>();
        Then(value => Follow(() => callback(value), whole, next => next.Then(result => whole.Resolve(result))));
        PassOn(this, whole);
        return whole;
    }

    public new IPromise<T> Catch(Action<Exception>? callback) => Catch<Exception>(callback);

    public new IPromise<T> Catch<TException>(Action<TException>? callback) where TException : Exception
    {
        base.Catch(callback);
        return this;
    }

    public new IPromise<T> Progress(Action<float> progressHandler)
    {
        base.Progress(progressHandler);
        return this;
    }

    public new IPromise<T> Finally(Action? callback)
    {
        base.Finally(callback);
        return this;
    }

    public void Done(Action<T> callback)
    {
        Then(callback);
        Done();
    }

    public new IPromise<T> Sequence(IReadOnlyList<Func<IPromise>> promises)
    {
        var acting = new List<IPromise>();
        if (acting is not T steps)
        {
            throw new PromiseException(WrongSequence, new InvalidCastException($"A list of promises is no {typeof(T).Name}."));
        }

        if (promises.Count == 0)
        {
            throw new InvalidOperationException("A sequence needs a first step.");
        }

        RunInTurn(promises, acting.Add, () => Resolve(steps));
        return this;
    }

    /// <summary>Forgets the value alone.</summary>
    public void Dispose()
    {
        Dispose(true);
        GC.SuppressFinalize(this);
    }

    protected override void ClearPromiseHandlers()
    {
        base.ClearPromiseHandlers();
        _resolveHandlers.Clear();
    }

    protected virtual void Dispose(bool isDisposing)
    {
        if (isDisposing)
        {
            Value = default;
        }
    }
}
