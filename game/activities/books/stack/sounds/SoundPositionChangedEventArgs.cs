namespace Zerin.AudioServices.V1.Events;

/// <summary>For whoever follows a sound; sounds themselves don't tell where they are.</summary>
public sealed class SoundPositionChangedEventArgs(float time) : EventArgs
{
    /// <summary>In seconds.</summary>
    public float Time { get; } = time;
}
