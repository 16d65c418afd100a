namespace Zerin.Engine;

/// <summary>
/// Plays a video onto a texture, with its sound through the given source. A broken address raises
/// <see cref="Failed"/>; a clip that is missing or can't be decoded raises that and then <see cref="EndReached"/>.
/// </summary>
public sealed class VideoPlayer : Component
{
    public event Action? Started;
    public event Action? EndReached;
    public event Action<string>? Failed;

    public string? Url { get; set; }
    public VideoClip? Clip { get; set; }

    /// <summary>Shows the pictures on the node's own Image or SpriteRenderer when not set.</summary>
    public Image? Target { get; set; }
    public AudioSource? Sound { get; set; }
    public Texture? Texture => throw new NotImplementedException();
    public bool IsPlaying => throw new NotImplementedException();
    public bool IsPaused => throw new NotImplementedException();

    /// <summary>In seconds; 0 for an address until it is known.</summary>
    public double Length => throw new NotImplementedException();
    public double Time { get; set; }
    public long Frame { get; set; }
    public long FrameCount => throw new NotImplementedException();

    public void Play() => throw new NotImplementedException();

    public void Pause() => throw new NotImplementedException();

    public void Stop() => throw new NotImplementedException();

    private void Tell()
    {
        Started?.Invoke();
        EndReached?.Invoke();
        Failed?.Invoke("");
    }
}
