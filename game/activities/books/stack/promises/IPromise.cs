using Zerin.Promises.V1.Core.Events;

namespace Zerin.Promises.V1.Interfaces;

public interface IPromise : IPromiseBase
{
    /// <summary>For whoever does the work and can stop it.</summary>
    event EventHandler<PromiseCancelRequestedEventArgs>? CancelRequested;

    IPromise Sequence(IReadOnlyList<Func<IPromise>> promises);

    IPromise All(IReadOnlyCollection<IPromise> promises);

    IPromise Any(IReadOnlyCollection<IPromise> promises);

    new IPromise Catch(Action<Exception>? callback);

    new IPromise Catch<TException>(Action<TException>? callback) where TException : Exception;

    new IPromise Then(Action? callback);

    IPromise<T> Then<T>(Func<IPromise<T>> callback);

    IPromise Chain(Func<IPromise> callback);

    IPromise<T> Chain<T>(Func<IPromise<T>> callback);

    new IPromise Progress(Action<float> progressHandler);

    void SetProgress(float value);

    new IPromise Finally(Action? callback);

    void Resolve();

    void Fail(Exception exception);

    IPromiseBase IPromiseBase.Then(Action? callback) => Then(callback);

    IPromiseBase IPromiseBase.Catch(Action<Exception>? callback) => Catch(callback);

    IPromiseBase IPromiseBase.Catch<TException>(Action<TException>? callback) => Catch(callback);

    IPromiseBase IPromiseBase.Progress(Action<float> progressHandler) => Progress(progressHandler);

    IPromiseBase IPromiseBase.Finally(Action? callback) => Finally(callback);
}
