namespace Zerin.Engine;

/// <summary>A value that changes over time: it goes from one key to the next, each in the way that leads to it.</summary>
internal sealed class Keys<T>(IReadOnlyList<(float At, T Value, Ease Ease)> keys, Func<T, T, float, T> mix)
{
    public bool IsEmpty => keys.Count == 0;

    /// <summary>Before the first key and after the last one the value stands still.</summary>
    public T At(float time)
    {
        var next = 0;
        while (next < keys.Count && keys[next].At <= time)
        {
            next++;
        }

        if (next == 0 || next == keys.Count)
        {
            return keys[Math.Max(0, next - 1)].Value;
        }

        var (from, to) = (keys[next - 1], keys[next]);
        return mix(from.Value, to.Value, to.Ease.Curve((time - from.At) / (to.At - from.At)));
    }
}
