/*
 * Checks on each update whether a touch has just begun inside the place's collider, and raises one
 * of two events for it. OnCreate gets the collider and the path's shared input model, on which
 * OnUpdate depends. FocusOnPrize in that model then decides between OnRefusedEvent and
 * OnMouseDownEvent.
 */
using App.Utilities;
using Zerin.Engine;
using Zerin.State;

namespace App.LearningPath.Scripts.NodeTypes.Components;

/// <summary>Makes a place tappable. It answers the finger's first touch, not its release.</summary>
public sealed class MouseEventComponent : NodeComponent
{
    private const float ColliderRadius = 0.9f;

    private Collider? _collider;
    private LearningPathInputModel? _learningPathInputModel;

    /// <summary>Gets the place's number.</summary>
    public event Action<int>? OnMouseDownEvent;

    /// <summary>Touched while a chest waits.</summary>
    public event Action? OnRefusedEvent;

    protected override void OnCreate()
    {
        // A collider that the place already has is kept, so ColliderRadius counts only for a place
        // without one.
        _collider = Body.Get<Collider>() ?? Body.Add(new CircleCollider { Radius = ColliderRadius });
        _learningPathInputModel = GlobalContext.GetContext(LearningPathGame.LEARNING_PATH_KEY).Need<LearningPathInputModel>();
    }

    public override void OnUpdate()
    {
        // As long as there is no input model, touches are ignored.
        if (!Pointer.WentDown || _learningPathInputModel is not { AllowedInput: true } input || GuiUtilities.IsPointerOverUgui())
        {
            return;
        }

        var point = Camera.Main.ScreenToWorld(Pointer.Position);
        if (_collider?.Contains(new(point.X, point.Y)) != true)
        {
            return;
        }

        if (input.FocusOnPrize)
        {
            OnRefusedEvent?.Invoke();
        }
        else
        {
            OnMouseDownEvent?.Invoke(Node.Id);
        }
    }
}
