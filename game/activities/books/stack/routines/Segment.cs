using Zerin.Engine;

namespace Zerin.CoroutineServices.V1.Core;

public enum Segment
{
    Update = RoutineSegment.Update,
    FixedUpdate = RoutineSegment.FixedUpdate,
    LateUpdate = RoutineSegment.LateUpdate,
    SlowUpdate = RoutineSegment.SlowUpdate,
}
