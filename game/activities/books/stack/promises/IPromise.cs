using Zerin.Promises.V1.Core.Events;

namespace Zerin.Promises.V1.Interfaces;

public interface IPromise : IPromiseBase
{
    /// <summary>For whoever does the work and can stop it.</summary>
    event EventHandler<PromiseCancelRequestedEventArgs>? CancelRequested;

    IPromise Sequence(IReadOnlyList<Func<IPromise>> promises);

    IPromise All(IReadOnlyCollection<IPromise> promises);

    IPromise Any(IReadOnlyCollection<IPromise> promises);

    IPromise Catch(Action<Exception>? callback);

    IPromise Catch<TException>(Action<TException>? callback) where TException : Exception;

    IPromise Then(Action? callback);

    IPromise<T> Then<T>(Func<IPromise<T>> callback);

    IPromise Chain(Func<IPromise> callback);

    IPromise<T> Chain<T>(Func<IPromise<T>> callback);

    IPromise Progress(Action<float> progressHandler);

    void SetProgress(float value);

    IPromise Finally(Action? callback);

    void Resolve();

    void Fail(Exception exception);
}
