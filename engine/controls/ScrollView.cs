using System.Numerics;

namespace Zerin.Engine;

/// <summary>Shows a part of a larger node, which can be dragged, thrown and turned with the wheel.</summary>
public sealed class ScrollView : Component
{
    public event Action<Vector2>? Changed;
    public event Action<PointerEvent>? DragBegan;
    public event Action<PointerEvent>? Dragged;
    public event Action<PointerEvent>? DragEnded;

    public required UiNode Content { get; init; }
    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;

    /// <summary>Gives way at the ends instead of stopping there.</summary>
    public bool IsElastic { get; set; } = true;

    /// <summary>Share of the speed that is left after a second of gliding; 0 stops at once.</summary>
    public float Glide { get; set; } = 0.135f;

    /// <summary>x 0 is left, y 1 is top.</summary>
    public Vector2 NormalisedPosition { get; set; } = new(0, 1);
    public Vector2 Velocity { get; set; }

    private void Tell(PointerEvent e)
    {
        Changed?.Invoke(NormalisedPosition);
        DragBegan?.Invoke(e);
        Dragged?.Invoke(e);
        DragEnded?.Invoke(e);
    }
}
