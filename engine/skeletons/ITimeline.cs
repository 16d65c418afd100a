namespace Zerin.Engine;

/// <summary>How one value of a figure changes in an animation.</summary>
internal interface ITimeline
{
    void Apply(SkeletonPose pose, float time);

    /// <summary>Gives the value of the set-up pose back.</summary>
    void Reset(SkeletonPose pose);
}
