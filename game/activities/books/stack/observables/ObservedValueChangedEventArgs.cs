namespace Zerin.Pellum.V1.Events;

public delegate void ObservedValueChangedHandler<TValue>(Interfaces.IObservable<TValue> sender, ObservedValueChangedEventArgs<TValue> e);

public class ObservedValueChangedEventArgs<TValue>(TValue previousValue, TValue currentValue) : EventArgs
{
    public TValue PreviousValue { get; set; } = previousValue;
    public TValue CurrentValue { get; set; } = currentValue;
}
