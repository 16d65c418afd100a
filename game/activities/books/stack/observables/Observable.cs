using Zerin.Pellum.V1.Events;

namespace Zerin.Pellum.V1.Core;

public class Observable<TValue> : Interfaces.IObservable<TValue>
{
    // A list, as it refuses every change while it is gone through: a query can't be taken away by what it calls.
    private readonly List<(Func<TValue, bool> Query, ObservedCriteriaMetHandler<TValue> Callback)> _queries = [];
    private TValue _value = default!; // As any field that nobody has set yet.

    public Observable()
    {
    }

    public Observable(TValue defaultValue) => Value = defaultValue;

    public event ObservedValueChangedHandler<TValue>? ValueChanged;

    public TValue Value
    {
        get => _value;
        set
        {
            if (EqualityComparer<TValue>.Default.Equals(value, _value))
            {
                return;
            }

            var previous = _value;
            _value = value;
            foreach (var (query, callback) in _queries)
            {
                if (query(_value))
                {
                    callback(this, new());
                }
            }

            ValueChanged?.Invoke(this, new(previous, _value));
        }
    }

    public static implicit operator Observable<TValue>(TValue value) => new(value);

    public Interfaces.IObservable<TValue> Mirror(Interfaces.IObservable<TValue> observable)
    {
        Value = observable.Value;
        UnMirror(observable);
        observable.ValueChanged += Follow;
        return this;
    }

    public Interfaces.IObservable<TValue> UnMirror(Interfaces.IObservable<TValue> observable)
    {
        observable.ValueChanged -= Follow;
        return this;
    }

    public Interfaces.IObservable<TValue> When(Func<TValue, bool> query, ObservedCriteriaMetHandler<TValue> callback)
    {
        var index = IndexOf(query);
        if (index < 0)
        {
            _queries.Add((query, callback));
        }
        else
        {
            _queries[index] = (query, callback);
        }

        if (query(_value))
        {
            callback(this, new());
        }

        return this;
    }

    public Interfaces.IObservable<TValue> RemoveQuery(Func<TValue, bool> query)
    {
        if (IndexOf(query) is >= 0 and var index)
        {
            _queries.RemoveAt(index);
        }

        return this;
    }

    private int IndexOf(Func<TValue, bool> query) => _queries.FindIndex(known => ReferenceEquals(known.Query, query));

    private void Follow(Interfaces.IObservable<TValue> sender, ObservedValueChangedEventArgs<TValue> e) => Value = e.CurrentValue;
}
