namespace Zerin.Engine;

/// <summary>Plays one clip, and any number of short ones on top of it. Goes on while the window has no focus.</summary>
public sealed class AudioSource : Component
{
    public AudioClip? Clip { get; set; }
    public bool Loop { get; set; }

    /// <summary>Seconds from the clip's start. Written while silent, the next Play or UnPause starts there.</summary>
    public float Time { get; set; }
    public int SamplePosition { get; set; }
    public float Pitch { get; set; } = 1;
    public float Volume { get; set; } = 1;
    public bool Mute { get; set; }

    /// <summary>Null plays straight to the master.</summary>
    public MixerGroup? Group { get; set; }

    /// <summary>Counts one-shots too.</summary>
    public bool IsPlaying => throw new NotImplementedException();

    public void Play() => throw new NotImplementedException();

    /// <summary>Ends everything it plays, one-shots too.</summary>
    public void Stop() => throw new NotImplementedException();

    public void Pause() => throw new NotImplementedException();

    public void UnPause() => throw new NotImplementedException();

    /// <summary>Plays a clip on top; leaves Clip and Loop alone.</summary>
    public void PlayOneShot(AudioClip? clip, float volume = 1) => throw new NotImplementedException();
}
