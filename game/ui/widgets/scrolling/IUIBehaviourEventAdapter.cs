namespace Zerin.UIComponents.PooledScrollRect.V1.Interfaces;

/// <summary>Tells what changes around a box.</summary>
public interface IUIBehaviourEventAdapter
{
    event EventHandler? BeforeTransformParentChanged;

    event EventHandler? CanvasGroupChanged;

    event EventHandler? CanvasHierarchyChanged;

    event EventHandler? RectTransformDimensionsChange;

    event EventHandler? TransformParentChanged;
}
