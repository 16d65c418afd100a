using App.LearningPath.Scripts;
using App.UI.Kit;
using Zerin.Engine;
using Zerin.State;

namespace App.LearningPath.Path.Nodes;

/// <summary>A place whose turn has not come: it shakes its head, and brings back a child that has lost its companion from sight.</summary>
internal sealed class ClosedPlace : Component, IPointerClick
{
    private const float ShakeWidth = 0.06f;
    private const float ShakeSeconds = 0.3f;

    public required Zerin.Engine.Node Disc { get; init; }

    public void OnPointerClick(PointerEvent e)
    {
        if (e.IsDragging)
        {
            return;
        }

        UiSounds.Play(UiSounds.Wrong);
        Disc.Shake(ShakeSeconds, new(ShakeWidth, 0), randomness: 0);
        if (GlobalContext.GetContext(LearningPathGame.LEARNING_PATH_KEY).Need<LearningPathGame>() is { IsInputAllowed: true } path)
        {
            path.CameraController.SwitchToCenteredCamera();
        }
    }

    protected override void OnCreate()
    {
        UiSounds.Prepare(UiSounds.Wrong);
        Disc.Add(new CircleCollider { Radius = 0.8f }); // The place may have a collider of its own, which is touched first.
    }
}
