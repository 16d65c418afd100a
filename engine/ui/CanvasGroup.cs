namespace Zerin.Engine;

/// <summary>Fades or blocks everything below its node at once.</summary>
public sealed class CanvasGroup : Component
{
    private float _alpha = 1;

    public float Alpha
    {
        get => _alpha;
        set
        {
            _alpha = value;
            Picture.Changed();
        }
    }

    /// <summary>Off blocks every control below.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Off lets the pointer through to what lies behind.</summary>
    public bool TakesPointer { get; set; } = true;
}
