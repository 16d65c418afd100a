using Zerin.Promises.V1.Core;

namespace Zerin.Promises.V1.Interfaces;

/// <summary>What somebody does who only waits for an end, whatever comes of it.</summary>
public interface IPromiseBase
{
    PromiseState State { get; }

    /// <summary>For whoever looks for a fault; nothing depends on it.</summary>
    string? Name { get; set; }

    Exception? Error { get; }

    IPromiseBase Then(Action? callback);

    IPromiseBase Catch(Action<Exception>? callback);

    IPromiseBase Catch<TException>(Action<TException>? callback) where TException : Exception;

    IPromiseBase Progress(Action<float> progressHandler);

    IPromiseBase Finally(Action? callback);

    void Done();

    void Done(Action callback);

    float GetProgress();

    void RequestCancel();
}
