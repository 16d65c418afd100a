namespace Zerin.Engine;

/// <summary>
/// A figure of pictures on bones, moved by named animations on tracks. A higher track is laid over a lower one where it
/// has keys. On a canvas it is a picture like others.
/// </summary>
public sealed class Skeleton : Renderer
{
    /// <summary>An entry began to play on any track.</summary>
    public event Action<SkeletonEntry>? EntryStarted;

    public required SkeletonData Data { get; init; }
    public IReadOnlyList<string> AnimationNames => Data.AnimationNames;
    internal override Rect Extent => throw new NotImplementedException();

    internal override void Paint(Painter painter) => throw new NotImplementedException();

    /// <summary>Replaces what the track plays.</summary>
    public SkeletonEntry Set(int track, string animation, bool loop) => throw new NotImplementedException();

    /// <summary>Queues behind what the track plays; after a looping one at the end of its current pass.</summary>
    public SkeletonEntry Add(int track, string animation, bool loop, float delay = 0) => throw new NotImplementedException();

    /// <summary>Plays it in a loop on track 0, without a restart if it plays already.</summary>
    public SkeletonEntry MakeCurrent(string animation) => throw new NotImplementedException();

    /// <summary>Empties the track; the pose stays.</summary>
    public void Clear(int track) => throw new NotImplementedException();

    public void SetSkin(string name) => throw new NotImplementedException();

    public void ToSetupPose() => throw new NotImplementedException();

    public void SlotsToSetupPose() => throw new NotImplementedException();

    /// <summary>0 for an unknown name.</summary>
    public float Duration(string animation) => throw new NotImplementedException();

    private void Tell(SkeletonEntry entry) => EntryStarted?.Invoke(entry);
}
