namespace Zerin.BookPlayer.V3;

public sealed class EndBookActivityArgs(float effectiveTime, float bookDuration) : EventArgs
{
    /// <summary>In seconds, as is the other.</summary>
    public float EffectiveTime { get; } = effectiveTime;

    public float BookDuration { get; } = bookDuration;
}
