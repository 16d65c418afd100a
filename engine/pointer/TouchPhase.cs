namespace Zerin.Engine;

public enum TouchPhase
{
    Began,
    Moved,
    Resting,
    Ended,
}
