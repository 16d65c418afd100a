/*
 * Carries no data, so one shared instance serves each completed play.
 */
namespace Zerin.AudioServices.V1.Events;

public sealed class SoundCompletedEventArgs : EventArgs
{
    public static new readonly SoundCompletedEventArgs Empty = new();
}
