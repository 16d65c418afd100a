/*
 * Tells whether a sound began or ceased to play; two unchanging shared instances cover both cases.
 */
namespace Zerin.AudioServices.V1.Events;

public sealed class SoundStateChangedEventArgs(bool isPlaying) : EventArgs
{
    public static readonly SoundStateChangedEventArgs Started = new(true);
    public static readonly SoundStateChangedEventArgs Stopped = new(false);

    public bool IsPlaying { get; } = isPlaying;
}
