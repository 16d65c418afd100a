/*
 * Keeps a callback with its place in a sound; firing without a callback does nothing.
 */
using Zerin.AudioServices.V1.Interfaces;

namespace Zerin.AudioServices.V1.Core;

public sealed class AudioEvent(Action? fired) : IAudioEvent
{
    public float Position { get; set; }

    public Action? Fired { get; set; } = fired;

    public void FireEvent() => Fired?.Invoke();
}
