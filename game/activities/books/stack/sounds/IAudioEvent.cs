namespace Zerin.AudioServices.V1.Interfaces;

/// <summary>Something that is to happen at a place of a sound. Whoever plays the sound fires it.</summary>
public interface IAudioEvent
{
    float Position { get; set; }

    Action? Fired { get; set; }

    void FireEvent();
}
