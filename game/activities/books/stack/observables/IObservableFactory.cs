namespace Zerin.Pellum.V1.Interfaces;

public interface IObservableFactory
{
    IObservable<TValue> Create<TValue>();
}
