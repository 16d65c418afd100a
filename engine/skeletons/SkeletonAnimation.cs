namespace Zerin.Engine;

/// <summary>A named movement: what changes over its length, and what is to be told on the way.</summary>
internal sealed record SkeletonAnimation(
    string Name, float Seconds, IReadOnlyList<ITimeline> Timelines, IReadOnlyList<(float At, string Name)> Events);
