using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.SequencingBites.Scripts.Engine;

/// <summary>The lever that starts the machine.</summary>
public sealed class LeverController : Component, IPointerDown
{
    private TaskCompletionSource _tap = new();

    /// <summary>Where it is taken hold of, from its hub.</summary>
    public Vector3 Knob { get; } = new(0, 1.4f, 0);

    /// <summary>A touch would pull it.</summary>
    public bool IsTappable { get; private set; }

    /// <summary>The machine works.</summary>
    public bool IsDown { get; private set; }

    public Skeleton? Figure { get; private set; }

    /// <summary>Comes with the assets.</summary>
    public void Initialize(SkeletonData lever) => Figure = Node.Add(new Skeleton { Data = lever, Order = 20 });

    /// <summary>Ends when the child touches it.</summary>
    public Task WaitForTap(CancellationToken ct)
    {
        IsTappable = true;
        _tap = new TaskCompletionSource();
        return _tap.Task.WaitAsync(ct);
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (IsTappable)
        {
            IsTappable = false;
            Loop.Complete(_tap);
        }
    }

    /// <summary>Something is still missing.</summary>
    public Task Shake(CancellationToken ct)
    {
        UiSounds.Play(UiSounds.Wrong);
        return Play("no", ct);
    }

    /// <summary>Invites the child to pull.</summary>
    public void Wiggle() => Figure?.Set(0, "wiggle", loop: true);

    public void StopWiggle() => Figure?.Set(0, "rest", loop: false);

    public Task PullDown(CancellationToken ct)
    {
        IsDown = true;
        return Play("pull", ct);
    }

    public void RotateBack()
    {
        IsDown = false;
        Figure?.Set(0, "release", loop: false);
    }

    protected override void OnCreate() => Node.Add(new BoxCollider { Size = new(1.3f, 4), Offset = new(0, 0.4f) });

    private Task Play(string animation, CancellationToken ct) => Loop.Seconds(Figure?.Set(0, animation, loop: false).Duration ?? 0, ct);
}
