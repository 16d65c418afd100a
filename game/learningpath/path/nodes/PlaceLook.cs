using App.UI.Kit;
using Zerin.Engine;

namespace App.LearningPath.Scripts.NodeTypes.Components;

/// <summary>
/// What is seen of an activity on the path: green with its stars when it is done, yellow and breathing when it is next,
/// else grey. A locked one shakes its head.
/// </summary>
internal sealed class PlaceLook : Component
{
    private const int StarsInAll = 3;
    private const float StarSize = 46;
    private const float ShakeWidth = 0.06f;
    private const float ShakeSeconds = 0.3f;

    // The drawing's disc lies above its middle, to leave room for what is below.
    private const float Lower = -0.06f;

    private readonly Zerin.Engine.Node _disc = new("Disc");

    public required LearningPathAssets Assets { get; init; }

    public required ActivityComponent Activity { get; init; }

    public required int StarsEarned { get; init; }

    protected override void OnCreate()
    {
        _disc.LocalPosition = new(0, Lower, 0);
        Node.Children.Add(_disc);
        if (Activity.IsComplete)
        {
            AddStars();
        }
        else if (Activity.IsCurrent)
        {
            _disc.Add(new TapMe());
        }
        else
        {
            UiSounds.Prepare(UiSounds.Wrong);
            _disc.Add(new CircleCollider { Radius = 0.8f });
            _disc.Add(new Touchable()).Tapped += SayLocked;
        }

        Loop.Forget(ShowDisc());
    }

    /// <summary>Answers the finger.</summary>
    public void Press() => _disc.Punch(new(0.12f, -0.12f), 0.3f, vibrato: 6);

    private async Task ShowDisc()
    {
        var (done, now, locked) = await Assets.NodeSprites;
        _disc.Add(new SpriteRenderer { Sprite = Activity.IsComplete ? done : Activity.IsCurrent ? now : locked, Order = PathOrder.Places });
    }

    private void AddStars()
    {
        for (var i = 0; i < StarsInAll && StarsEarned > 0; i++)
        {
            var star = new StarDrawing { IsOn = i < StarsEarned, Size = new(StarSize), Order = PathOrder.Places };
            Node.Children.Add(new Zerin.Engine.Node("Star", star) { LocalPosition = new((i - 1) * 0.46f, i == 1 ? -0.92f : -0.84f, 0) });
        }
    }

    private void SayLocked(PointerEvent e)
    {
        if (!e.IsDragging)
        {
            UiSounds.Play(UiSounds.Wrong);
            _disc.Shake(ShakeSeconds, new(ShakeWidth, 0), randomness: 0);
        }
    }
}
