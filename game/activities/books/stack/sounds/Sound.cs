/*
 * Plays a clip from a node in the scene and tells listeners when it starts, loops, stops or ends.
 * Play starts the source and counts the play through Watch; OnUpdate later compares the source
 * with what was last known, so Looped and Completed come with an update and not from the call
 * itself. Unload ends the sound for good, and from then on Play does nothing.
 */
using System.Numerics;
using Zerin.AudioServices.V1.Events;
using Zerin.AudioServices.V1.Interfaces;
using Zerin.Engine;

namespace Zerin.AudioServices.V1.Core;

/// <summary>It speaks through the game's voices, so that a parent's volume holds for it, and music makes room.</summary>
public sealed class Sound : Component, ISound
{
    private readonly AudioSource _audioSource = new() { Group = AudioMixer.Default.Find("Voice") };
    /// <summary>
    /// The state last told to listeners, which may lag behind IsPlaying until the next update.
    /// </summary>
    private bool _isPlaying;

    // Each play is told when all is silent.
    private int _plays;
    /// <summary>
    /// Sample position at the last update; a smaller one while looping, such as 300 after 44000,
    /// means the clip has begun again.
    /// </summary>
    private int _lastSample;

    public event EventHandler<SoundLoopedEventArgs>? Looped;

    public event EventHandler<SoundCompletedEventArgs>? Completed;

    public event EventHandler<SoundStateChangedEventArgs>? StateChanged;

    public string? SoundName { get; set; }

    public string? Layer { get; set; }

    public bool DestroyOnComplete { get; set; }

    public AudioOverlapType OverlapType { get; set; }

    public bool IsDestroyed { get; private set; }

    public bool IsPlaying => !IsDestroyed && _audioSource.IsPlaying;

    public bool IsLooping => IsPlaying && Loop;

    public float Length => _audioSource.Clip?.Length ?? 0;

    public bool Loop
    {
        get => _audioSource.Loop;
        set => _audioSource.Loop = value;
    }

    public float Pitch
    {
        get => _audioSource.Pitch;
        set => _audioSource.Pitch = value;
    }

    public float Volume
    {
        get => _audioSource.Volume;
        set => _audioSource.Volume = value;
    }

    public float Time
    {
        get => _audioSource.Time;
        set => _audioSource.Time = value;
    }

    /// <summary>
    /// Kept in OverlapType alone: OneShot sets Stack and Cached sets Restart, while Continue,
    /// Restart and CreateNew all read back as Cached.
    /// </summary>
    public RuntimeSoundType SoundType
    {
        get => OverlapType == AudioOverlapType.Stack ? RuntimeSoundType.OneShot : RuntimeSoundType.Cached;
        set => OverlapType = value == RuntimeSoundType.OneShot ? AudioOverlapType.Stack : AudioOverlapType.Restart;
    }

    public void SetClip(AudioClip? clip) => _audioSource.Clip = IsDestroyed ? _audioSource.Clip : clip;

    public void SetAudioMixerGroup(MixerGroup? group) => _audioSource.Group = group;

    public void SetParent(Node? parent)
    {
        if (!IsDestroyed)
        {
            Node.SetParent(parent);
        }
    }

    /// <summary>The game is flat: only the node moves.</summary>
    public void Set3DPosition(Vector3 position)
    {
        if (!IsDestroyed)
        {
            Node.Position = position;
        }
    }

    public void Play()
    {
        // Continue lets a running play go on, and such a call isn't counted as another play.
        if (IsDestroyed || _audioSource.Clip is null || (OverlapType == AudioOverlapType.Continue && IsPlaying))
        {
            return;
        }

        // Three stacked calls raise _plays to 3 and bring Completed up to three times once all is
        // silent; the other ways count from 0, so a restart brings it once.
        if (OverlapType == AudioOverlapType.Stack)
        {
            _audioSource.PlayOneShot(_audioSource.Clip);
        }
        else
        {
            _plays = 0;
            _audioSource.Play();
        }

        Watch();
    }

    public void Stop()
    {
        _audioSource.Stop();
        // With no play awaited, the silence that follows isn't taken for an end.
        _plays = 0;
    }

    public void Pause()
    {
        _audioSource.Pause();
        _plays = 0;
    }

    public void Unpause()
    {
        if (!IsDestroyed)
        {
            _audioSource.UnPause();
            Watch();
        }
    }

    public void Unload()
    {
        if (IsDestroyed)
        {
            return;
        }

        // Set before anyone is told, so that a listener who calls Unload again returns at once and
        // reads IsPlaying as false.
        IsDestroyed = true;
        TellState(false);
        Node.Destroy();
    }

    protected override void OnCreate() => Node.Add(_audioSource);

    protected override void OnUpdate()
    {
        TellState(IsPlaying);
        if (_plays == 0)
        {
            return;
        }

        if (IsPlaying)
        {
            var sample = _audioSource.SamplePosition;
            if (IsLooping && sample < _lastSample)
            {
                Looped?.Invoke(this, SoundLoopedEventArgs.Empty);
            }

            _lastSample = sample;
            return;
        }

        // A listener may play it again.
        (var ended, _plays) = (_plays, 0);
        // Ends early once a listener or DestroyOnComplete has unloaded the sound.
        for (; ended > 0 && !IsDestroyed; ended--)
        {
            Completed?.Invoke(this, SoundCompletedEventArgs.Empty);
            if (DestroyOnComplete)
            {
                Unload();
            }
        }
    }

    protected override void OnDestroy() => IsDestroyed = true;

    /// <summary>
    /// int.MinValue lies below any position, so the first update after a start can't look like a
    /// loop.
    /// </summary>
    private void Watch() => (_plays, _lastSample) = (_plays + 1, int.MinValue);

    private void TellState(bool isPlaying)
    {
        if (_isPlaying != isPlaying)
        {
            _isPlaying = isPlaying;
            StateChanged?.Invoke(this, isPlaying ? SoundStateChangedEventArgs.Started : SoundStateChangedEventArgs.Stopped);
        }
    }
}
