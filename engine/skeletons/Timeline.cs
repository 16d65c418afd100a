namespace Zerin.Engine;

/// <summary>One value of a figure that changes over an animation.</summary>
internal sealed class Timeline<T>(int target, T atRest, Keys<T> keys, Action<SkeletonPose, int, T> write) : ITimeline
{
    public void Apply(SkeletonPose pose, float time) => write(pose, target, keys.At(time));

    public void Reset(SkeletonPose pose) => write(pose, target, atRest);
}
