using System.Numerics;

namespace Zerin.Engine;

/// <summary>Moves the main camera to where the virtual cameras want it.</summary>
internal sealed class ViewFollower
{
    private readonly List<VirtualCamera> _cameras = [];
    private VirtualCamera? _active;
    private ViewWish _distance;
    private float _blended;
    private long _turns;

    public float BlendTime { get; set; } = 0.5f;

    public void Add(VirtualCamera camera) => _cameras.Add(camera);

    public void Remove(VirtualCamera camera)
    {
        _cameras.Remove(camera);
        if (_cameras.Count == 0)
        {
            _active = null;
        }
    }

    public long NextTurn() => ++_turns;

    public void Step(float seconds)
    {
        if (_cameras.Count == 0)
        {
            return;
        }

        var main = Camera.Main;
        var best = _cameras[0];
        var wish = default(ViewWish);
        foreach (var camera in _cameras)
        {
            best = (camera.Priority, camera.Turn).CompareTo((best.Priority, best.Turn)) >= 0 ? camera : best;
        }

        foreach (var camera in _cameras)
        {
            var own = camera.Step(seconds, main.OrthographicSize, main.Aspect);
            wish = camera == best ? own : wish;
        }

        var before = new Vector2(main.Node.Position.X, main.Node.Position.Y);
        if (_active != best)
        {
            // The way still to go melts away while the new camera moves on with what it follows. The first one cuts.
            _distance = _active is null ? default : new(before - wish.Place, main.OrthographicSize - wish.Size);
            _active = best;
            _blended = 0;
        }

        _blended += seconds;
        var left = _blended >= BlendTime ? 0 : 1 - Ease.SineInOut.Curve(_blended / BlendTime);
        main.Node.Position = new(wish.Place + (_distance.Place * left), main.Node.Position.Z);
        main.OrthographicSize = wish.Size + (_distance.Size * left);
    }
}
