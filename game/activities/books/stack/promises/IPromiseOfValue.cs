namespace Zerin.Promises.V1.Interfaces;

/// <summary>A promise that brings something.</summary>
public interface IPromise<T> : IPromise, IPromiseBase<T>
{
    new IPromise<T> Then(Action<T>? callback);

    IPromise<T2> Then<T2>(Func<T, IPromise<T2>> callback);

    IPromise<T2> Chain<T2>(Func<T, IPromise<T2>> callback);

    /// <summary>Resolves with the promises of all steps; so this has to be a promise of such a list.</summary>
    new IPromise<T> Sequence(IReadOnlyList<Func<IPromise>> promises);

    new IPromise<T> Catch(Action<Exception>? callback);

    new IPromise<T> Catch<TException>(Action<TException>? callback) where TException : Exception;

    new IPromise<T> Progress(Action<float> progressHandler);

    new IPromise<T> Finally(Action? callback);

    void Resolve(T value);

    void Done(Action<T> callback);

    IPromiseBase<T> IPromiseBase<T>.Then(Action<T>? callback) => Then(callback);

    IPromiseBase<T> IPromiseBase<T>.Catch(Action<Exception>? callback) => Catch(callback);

    IPromiseBase<T> IPromiseBase<T>.Catch<TException>(Action<TException>? callback) => Catch(callback);

    IPromiseBase<T> IPromiseBase<T>.Progress(Action<float> progressHandler) => Progress(progressHandler);

    IPromiseBase<T> IPromiseBase<T>.Finally(Action? callback) => Finally(callback);
}
