using Zerin.Engine;

namespace Zerin.BookPlayer.V3.Common;

public sealed class RuntimeCache : IRuntimeCache, IDisposable
{
    private const int Never = -1;
    private const float SecondsBetweenCleanUps = 1;

    private readonly Dictionary<Type, (object Value, int TimeOfDeath)> _data = [];
    private readonly double _created = Time.RealNow;
    private readonly ScheduledRoutine _cleanUp;

    public RuntimeCache() => _cleanUp = RoutineScheduler.Current.Start(CleanUp());

    private int Now => (int)Math.Round(Time.RealNow - _created);

    public void Add<T>(T value, int timeoutSeconds) where T : notnull => _data[typeof(T)] = (value, timeoutSeconds < 0 ? Never : Now + timeoutSeconds);

    public void AddForSession<T>(T value) where T : notnull => Add(value, Never);

    public T? Get<T>() => _data.TryGetValue(typeof(T), out var entry) && !HasExpired(entry.TimeOfDeath) ? (T)entry.Value : default;

    public void Remove<T>() => _data.Remove(typeof(T));

    public void RemoveStaleData()
    {
        foreach (var type in _data.Where(entry => HasExpired(entry.Value.TimeOfDeath)).Select(static entry => entry.Key).ToArray())
        {
            _data.Remove(type);
        }
    }

    public void Clear() => _data.Clear();

    public void Dispose() => RoutineScheduler.Current.Kill(_cleanUp);

    private bool HasExpired(int timeOfDeath) => timeOfDeath != Never && Now >= timeOfDeath;

    private IEnumerator<float> CleanUp()
    {
        while (true)
        {
            yield return RoutineScheduler.WaitForSeconds(SecondsBetweenCleanUps);
            RemoveStaleData();
        }
    }
}
