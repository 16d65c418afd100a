using System.Numerics;

namespace Zerin.Engine;

/// <summary>
/// A figure of pictures on bones, moved by named animations on tracks. A higher track is laid over a lower one where it
/// has keys. Its origin is that of the root bone; on a canvas it fits itself into the box. Its clock stands still while
/// it is switched off.
/// </summary>
public sealed class Skeleton : Renderer, IAnimated
{
    private readonly List<SkeletonTrack> _tracks = [];
    private SkeletonPose? _pose;
    private Rect _standing;
    private bool _isChanged = true;
    private bool _isVisible = true;

    /// <summary>An entry began to play on any track.</summary>
    public event Action<SkeletonEntry>? EntryStarted;

    /// <summary>An animation reached a moment that its text names, such as a step.</summary>
    public event Action<SkeletonEntry, string>? EventReached;

    public required SkeletonData Data { get; init; }
    public IReadOnlyList<string> AnimationNames => Data.AnimationNames;

    /// <summary>Unlike a switched off one, a figure that is only invisible goes on moving.</summary>
    public bool Visible
    {
        get => _isVisible;
        set => Set(ref _isVisible, value);
    }

    internal override Rect Extent
    {
        get
        {
            Settle();
            if (Node is UiNode)
            {
                var toBox = FitInto(Box);
                var (lowest, highest) = (new Vector2(Pose.Extent.Left, Pose.Extent.Bottom), new Vector2(Pose.Extent.Right, Pose.Extent.Top));
                return Rect.Between(Vector2.Transform(lowest, toBox), Vector2.Transform(highest, toBox));
            }

            return Pose.Extent;
        }
    }

    private SkeletonPose Pose
    {
        get
        {
            if (_pose is null)
            {
                _pose = new(Data);
                _standing = _pose.Extent;
            }

            return _pose;
        }
    }

    /// <summary>Replaces what the track plays.</summary>
    public SkeletonEntry Set(int track, string animation, bool loop)
    {
        var entry = MakeEntry(animation, loop);
        TrackAt(track).Set(entry);
        _isChanged = true;
        return entry;
    }

    /// <summary>Queues behind what the track plays; after a looping one at the end of its current pass.</summary>
    public SkeletonEntry Add(int track, string animation, bool loop)
    {
        var entry = MakeEntry(animation, loop);
        TrackAt(track).Add(entry);
        _isChanged = true;
        return entry;
    }

    /// <summary>Plays it in a loop on track 0, without a restart if it plays already.</summary>
    public SkeletonEntry MakeCurrent(string animation) =>
        TrackAt(0).Current is { } current && current.Animation == animation ? current : Set(0, animation, loop: true);

    /// <summary>Empties the track; the pose stays.</summary>
    public void Clear(int track) => TrackAt(track).Clear();

    public void SetSkin(string name)
    {
        Pose.Skin = name;
        _isChanged = true;
    }

    public void ToSetupPose()
    {
        Pose.BonesToSetup();
        SlotsToSetupPose();
    }

    public void SlotsToSetupPose()
    {
        Pose.SlotsToSetup();
        _isChanged = true;
    }

    /// <summary>0 for an unknown name.</summary>
    public float Duration(string animation)
    {
        if (Data.Animations.TryGetValue(animation, out var found))
        {
            return found.Seconds;
        }

        Log.Error($"Skeleton '{Data.Name}' has no animation '{animation}'; its length counts as 0.");
        return 0;
    }

    protected internal override void OnEnable() => Game.Current.Animations.Add(this);

    protected internal override void OnDisable() => Game.Current.Animations.Remove(this);

    void IAnimated.Step(float seconds)
    {
        // By number, as a callback may bring in another track.
        for (var i = 0; i < _tracks.Count; i++)
        {
            _isChanged |= _tracks[i].Step(seconds);
        }

        Settle();
    }

    internal override void Paint(Painter painter)
    {
        if (Visible)
        {
            Pose.Paint(painter, Node is UiNode ? FitInto(painter.Box) : Matrix3x2.Identity);
        }
    }

    internal void TellStart(SkeletonEntry entry) =>
        Guard.Run(static told => told.Owner.EntryStarted?.Invoke(told.Entry), (Owner: this, Entry: entry), "what hears of an animation");

    internal void TellEvent(SkeletonEntry entry, string name) => Guard.Run(
        static told => told.Owner.EventReached?.Invoke(told.Entry, told.Name), (Owner: this, Entry: entry, Name: name),
        "what hears of a moment in an animation");

    private void Settle()
    {
        if (_isChanged)
        {
            _isChanged = false;
            foreach (var track in _tracks)
            {
                track.Apply();
            }

            Pose.Settle();
            Picture.Changed();
        }
    }

    // By the set-up pose, so that the figure keeps its size while it moves.
    private Matrix3x2 FitInto(Rect box)
    {
        var scale = MathF.Min(box.Width / _standing.Width, box.Height / _standing.Height);
        return float.IsFinite(scale)
            ? Matrix3x2.CreateTranslation(-_standing.Centre) * Matrix3x2.CreateScale(scale) * Matrix3x2.CreateTranslation(box.Centre)
            : Matrix3x2.Identity;
    }

    private SkeletonTrack TrackAt(int number)
    {
        while (_tracks.Count <= number)
        {
            _tracks.Add(new(this, Pose));
        }

        return _tracks[number];
    }

    private SkeletonEntry MakeEntry(string animation, bool loop) =>
        Data.Animations.TryGetValue(animation, out var found)
            ? new(found) { Loops = loop }
            : throw new ArgumentException($"Skeleton '{Data.Name}' has no animation '{animation}'.", nameof(animation));
}
