using System.Numerics;
using Zerin.Engine;
using Zerin.UIComponents.PooledScrollRect.V1.Interfaces;

namespace Zerin.UIComponents.PooledScrollRect.V1.Core;

/// <summary>The engine tells of another parent. The rest is compared in each step.</summary>
public sealed class UIBehaviourEventAdapter : Component, IUIBehaviourEventAdapter
{
    private Surroundings _last;

    public event EventHandler? BeforeTransformParentChanged;

    public event EventHandler? CanvasGroupChanged;

    public event EventHandler? CanvasHierarchyChanged;

    public event EventHandler? RectTransformDimensionsChange;

    public event EventHandler? TransformParentChanged;

    protected override void OnCreate() => _last = Look();

    protected override void OnParentChanging() => BeforeTransformParentChanged?.Invoke(this, EventArgs.Empty);

    protected override void OnParentChanged() => TransformParentChanged?.Invoke(this, EventArgs.Empty);

    protected override void OnUpdate()
    {
        (var before, _last) = (_last, Look());
        Tell(before.Group != _last.Group, CanvasGroupChanged);
        Tell(before.Canvas != _last.Canvas, CanvasHierarchyChanged);
        Tell(before.Size != _last.Size, RectTransformDimensionsChange);
    }

    private void Tell(bool isNews, EventHandler? listeners)
    {
        if (isNews)
        {
            listeners?.Invoke(this, EventArgs.Empty);
        }
    }

    private Surroundings Look()
    {
        var group = Node.GetAbove<CanvasGroup>();
        return new((group, group?.Alpha, group?.Interactable, group?.TakesPointer), Node.GetAbove<Canvas>(), (Node as UiNode)?.BoxSize ?? default);
    }

    private readonly record struct Surroundings((CanvasGroup? Which, float? Alpha, bool? Interactable, bool? TakesPointer) Group, Canvas? Canvas, Vector2 Size);
}
