namespace Zerin.Engine;

/// <summary>Fades or blocks everything below its node at once.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha { get; set => Picture.Set(ref field, value); } = 1;

    /// <summary>Off blocks every control below.</summary>
    public bool Interactable
    {
        get;
        set
        {
            field = value;
            RefreshControls();
        }
    } = true;

    /// <summary>Off lets the pointer through to what lies behind.</summary>
    public bool TakesPointer { get; set => Picture.Set(ref field, value); } = true;

    protected internal override void OnEnable() => RefreshControls();

    protected internal override void OnDisable() => RefreshControls();

    private void RefreshControls()
    {
        if (HasNode)
        {
            foreach (var control in Node.GetAllBelow<Control>(alsoInactive: true))
            {
                control.RefreshState();
            }
        }
    }
}
