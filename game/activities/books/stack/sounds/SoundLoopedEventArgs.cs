/*
 * Carries no data, so one shared instance serves each loop.
 */
namespace Zerin.AudioServices.V1.Events;

public sealed class SoundLoopedEventArgs : EventArgs
{
    public static new readonly SoundLoopedEventArgs Empty = new();
}
