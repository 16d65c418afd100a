namespace Zerin.Promises.V1.Interfaces;

/// <summary>The same for somebody who waits for what a promise brings.</summary>
public interface IPromiseBase<out T> : IPromiseBase
{
    T? Value { get; }

    IPromiseBase<T> Then(Action<T>? callback);

    new IPromiseBase<T> Catch(Action<Exception>? callback);

    new IPromiseBase<T> Catch<TException>(Action<TException>? callback) where TException : Exception;

    new IPromiseBase<T> Progress(Action<float> progressHandler);

    new IPromiseBase<T> Finally(Action? callback);
}
