namespace Zerin.Engine;

/// <summary>Keys of one value. The ease of a key belongs to the way that leads to it.</summary>
internal sealed class Timeline<T>(
    int target, T atRest, IReadOnlyList<(float At, T Value, Ease Ease)> keys,
    Func<T, T, float, T> mix, Action<SkeletonPose, int, T> write) : ITimeline
{
    public void Apply(SkeletonPose pose, float time)
    {
        var next = 0;
        while (next < keys.Count && keys[next].At <= time)
        {
            next++;
        }

        if (next == 0 || next == keys.Count)
        {
            write(pose, target, keys[Math.Max(0, next - 1)].Value);
            return;
        }

        var (from, to) = (keys[next - 1], keys[next]);
        write(pose, target, mix(from.Value, to.Value, to.Ease.Curve((time - from.At) / (to.At - from.At))));
    }

    public void Reset(SkeletonPose pose) => write(pose, target, atRest);
}
