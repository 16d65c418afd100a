/*
 * Checks how virtual cameras steer the real one: which of them wins, how the view blends to a new
 * winner, and how following, damping and limits act. Place adds a virtual camera as a root node,
 * Run steps the game, and Seen tells where the main camera has got to.
 */
using System.Numerics;

namespace Zerin.Engine.Tests;

public sealed class VirtualCameraTests : IDisposable
{
    private readonly Game _game = new(new Devices { Seed = 1 });
    private readonly Camera _main = new();

    public VirtualCameraTests() => new Node("Camera", _main) { LocalPosition = new(0, 0, -10) }.SetParent(null);

    private Vector3 Seen => _main.Node.Position;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_highest_priority_wins_among_equals_the_latest_set_and_changes_blend()
    {
        var left = Place(new(-10, 0), new VirtualCamera());
        var right = Place(new(10, 0), new VirtualCamera());
        right.Priority = 1;
        Run(1 / 60f);
        Assert.Equal(new(10, 0, -10), Seen);

        left.Priority = 1;
        Run(0.25f);
        // Halfway through a blend of half a second from 10 to -10.
        Assert.Equal(0, Seen.X, 0.5f);
        Run(0.25f);
        Assert.Equal(-10, Seen.X);

        left.Node.Active = false;
        Run(0.5f);
        Assert.Equal(10, Seen.X);
    }

    [Fact]
    public void It_catches_up_with_what_it_follows_and_stays_inside_its_limits()
    {
        var hero = new Node("Hero");
        var camera = Place(default, new VirtualCamera
        {
            Follow = hero,
            FramingOffset = new(2, 0),
            Damping = new(1, 0),
            Limits = new Rect(-50, -_main.OrthographicSize, 100, 100),
        });
        Run(1 / 60f);
        Assert.Equal(2, Seen.X);
        hero.Position = new(10, 1, 0);
        Run(0.2f);
        Assert.InRange(Seen.X, 4, 11);
        // Only x is damped, so y has arrived while x is still on its way from 2 to 12.
        Assert.Equal(1, Seen.Y, 0.001f);
        Run(2);
        Assert.Equal(12, Seen.X, 0.01f);

        hero.Position = new(1000, -50, 0);
        Run(3);
        // The right limit is -50 + 100 = 50, and half the view's width has to fit before it.
        // Below, the limit is one half height under 0, so y stops at 0.
        Assert.Equal(50 - (_main.OrthographicSize * _main.Aspect), Seen.X, 0.01f);
        Assert.Equal(0, Seen.Y, 0.01f);
        // The limits hold back the view, not the virtual camera's own node.
        Assert.True(camera.Node.Position.X > 900);
    }

    private static VirtualCamera Place(Vector2 place, VirtualCamera camera)
    {
        new Node("View", camera) { LocalPosition = new(place, 0) }.SetParent(null);
        return camera;
    }

    private void Run(float seconds)
    {
        for (var i = 0; i < MathF.Round(seconds / Game.StepSeconds); i++)
        {
            _game.Step();
        }
    }
}
