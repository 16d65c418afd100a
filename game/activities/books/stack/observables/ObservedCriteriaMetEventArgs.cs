namespace Zerin.Pellum.V1.Events;

public delegate void ObservedCriteriaMetHandler<TValue>(Interfaces.IObservable<TValue> sender, ObservedCriteriaMetEventArgs<TValue> e);

public class ObservedCriteriaMetEventArgs<TValue> : EventArgs;
