using System.Numerics;

namespace Zerin.Engine;

/// <summary>Moves the main camera to where the virtual cameras want it.</summary>
internal sealed class ViewFollower
{
    // Seconds that the change between two virtual cameras takes.
    private const float BlendTime = 0.5f;

    private readonly List<VirtualCamera> _cameras = [];
    private VirtualCamera? _active;
    private Vector2 _distance;
    private float _blended;
    private long _turns;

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
        var wish = Vector2.Zero;
        foreach (var camera in _cameras)
        {
            best = (camera.Priority, camera.Turn).CompareTo((best.Priority, best.Turn)) >= 0 ? camera : best;
        }

        var half = main.View.Size / 2;
        foreach (var camera in _cameras)
        {
            var own = camera.Step(seconds, half);
            wish = camera == best ? own : wish;
        }

        var before = new Vector2(main.Node.Position.X, main.Node.Position.Y);
        if (_active != best)
        {
            // The way still to go melts away while the new camera moves on with what it follows. The first one cuts.
            _distance = _active is null ? default : before - wish;
            _active = best;
            _blended = 0;
        }

        _blended += seconds;
        var left = _blended >= BlendTime ? 0 : 1 - Ease.SineInOut.Curve(_blended / BlendTime);
        main.Node.Position = new(wish + (_distance * left), main.Node.Position.Z);
    }
}
