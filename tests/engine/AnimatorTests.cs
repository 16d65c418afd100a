/*
 * Plays three states in a Game and checks when events fire, when states change and what restarts
 * one. Idle loops each second, while Cheer takes half a second and leads to Rest. The events write
 * into one list, and Cheer keeps its latest share in a field.
 */
namespace Zerin.Engine.Tests;

public sealed class AnimatorTests : IDisposable
{
    private readonly Game _game = new(new Devices { Seed = 1 });
    private readonly List<string> _heard = [];
    private readonly Animator _animator;
    /// <summary>
    /// Starts outside 0 to 1, so a Move that was never called would show.
    /// </summary>
    private float _share = -1;

    public AnimatorTests()
    {
        _animator = new()
        {
            States =
            [
                new("Idle", 1) { Loops = true, Events = [(0.5f, () => _heard.Add("half"))], Triggers = [("Right", "Cheer")] },
                new("Cheer", 0.5f)
                {
                    Move = share => _share = share,
                    Events = [(0, () => _heard.Add("begin")), (1, () => _heard.Add("end"))],
                    Next = "Rest",
                },
                new("Rest", 0.1f),
            ],
        };
        new Node("Animated", _animator).SetParent(null);
    }

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Events_fire_once_a_pass_also_when_a_step_jumps_over_them()
    {
        _game.Step();
        _game.Step(0.9f);
        Assert.Equal(["half"], _heard);
        _game.Step(1);
        Assert.Equal(["half", "half"], _heard);
        _animator.Play("Cheer");
        // Three seconds jump over the whole of Cheer, so both its events, its final share of 1 and
        // the change to Rest must come from one step.
        _game.Step(3);
        Assert.Equal(["half", "half", "begin", "end"], _heard);
        Assert.Equal((1, "Rest"), (_share, _animator.Current));
    }

    [Fact]
    public void Playing_the_current_state_does_not_restart_it()
    {
        _animator.Play("Cheer");
        Run(0.25f);
        _animator.Play("Cheer");
        Run(0.1f);
        // 0.35 of 0.5 seconds is a share of 0.7; a restart would give 0.2.
        Assert.InRange(_share, 0.6f, 0.8f);
    }

    [Fact]
    public void A_trigger_fires_once()
    {
        _animator.SetTrigger("Right");
        // Set twice before a step, it must still be used up by one change of state.
        _animator.SetTrigger("Right");
        Run(0.1f);
        Assert.Equal("Cheer", _animator.Current);
        _animator.Play("Idle");
        Run(0.1f);
        Assert.Equal("Idle", _animator.Current);
    }

    private void Run(float seconds)
    {
        for (var i = 0; i < MathF.Round(seconds / Game.StepSeconds); i++)
        {
            _game.Step();
        }
    }
}
