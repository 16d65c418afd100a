using Zerin.Pellum.V1.Events;

namespace Zerin.Pellum.V1.Interfaces;

/// <summary>A value that tells when it changes.</summary>
public interface IObservable<TValue>
{
    event ObservedValueChangedHandler<TValue>? ValueChanged;

    TValue Value { get; set; }

    /// <summary>Takes over the other's value, now and whenever it changes.</summary>
    IObservable<TValue> Mirror(IObservable<TValue> observable);

    IObservable<TValue> UnMirror(IObservable<TValue> observable);

    /// <summary>Calls back now, if the query holds already, and after each change after which it holds.</summary>
    IObservable<TValue> When(Func<TValue, bool> query, ObservedCriteriaMetHandler<TValue> callback);

    IObservable<TValue> RemoveQuery(Func<TValue, bool> query);
}
