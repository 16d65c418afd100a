namespace Zerin.Engine;

/// <summary>The part of a step in which a scheduled routine goes on.</summary>
public enum RoutineSegment
{
    /// <summary>After the updates of all components.</summary>
    Update,
    FixedUpdate,

    /// <summary>After the late updates of all components.</summary>
    LateUpdate,

    /// <summary>About seven times a second.</summary>
    SlowUpdate,
}
