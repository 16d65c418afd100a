namespace Zerin.Promises.V1.Interfaces;

/// <summary>A promise that brings something. What its callbacks need besides is theirs to hold.</summary>
public interface IPromise<T> : IPromise
{
    T? Value { get; }

    IPromise<T> Then(Action<T>? callback);

    IPromise<T2> Then<T2>(Func<T, IPromise<T2>> callback);

    IPromise<T2> Chain<T2>(Func<T, IPromise<T2>> callback);

    new IPromise<T> Catch(Action<Exception>? callback);

    new IPromise<T> Catch<TException>(Action<TException>? callback) where TException : Exception;

    new IPromise<T> Progress(Action<float> progressHandler);

    new IPromise<T> Finally(Action? callback);

    void Resolve(T value);

    void Done(Action<T> callback);
}
