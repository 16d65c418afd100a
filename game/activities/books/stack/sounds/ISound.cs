/*
 * Describes a playable sound: its clip, its place, its settings and the events that follow its
 * course. SoundFactory has the container resolve one for a node, and Sound raises Looped and
 * Completed as updates go by.
 */
using System.Numerics;
using Zerin.AudioServices.V1.Events;
using Zerin.Engine;

namespace Zerin.AudioServices.V1.Interfaces;

/// <summary>One sound with a place of its own in the scene.</summary>
public interface ISound
{
    event EventHandler<SoundLoopedEventArgs>? Looped;

    /// <summary>
    /// In Sound, Stop and Pause drop the plays still awaited, so those bring no Completed.
    /// </summary>
    event EventHandler<SoundCompletedEventArgs>? Completed;

    event EventHandler<SoundStateChangedEventArgs>? StateChanged;

    string? SoundName { get; set; }

    string? Layer { get; set; }

    bool Loop { get; set; }

    bool DestroyOnComplete { get; set; }

    bool IsDestroyed { get; }

    bool IsPlaying { get; }

    float Pitch { get; set; }

    float Volume { get; set; }

    /// <summary>In seconds from the beginning of the clip.</summary>
    float Time { get; set; }

    float Length { get; }

    AudioOverlapType OverlapType { get; set; }

    RuntimeSoundType SoundType { get; set; }

    void SetClip(AudioClip? clip);

    void SetAudioMixerGroup(MixerGroup? group);

    void SetParent(Node? parent);

    void Set3DPosition(Vector3 position);

    void Play();

    void Stop();

    void Pause();

    void Unpause();

    void Unload();
}
