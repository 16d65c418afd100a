namespace Zerin.Engine;

/// <summary>Answers a press that ends on it.</summary>
public class Button : Control, IPointerClick
{
    /// <summary>Handlers are called in the order in which they were added.</summary>
    public event Action? Clicked;

    /// <summary>Whoever plays with one finger and brushes it with another doesn't want to leave.</summary>
    public bool LeadsAway { get; set; }

    public void RemoveAllListeners() => Clicked = null;

    /// <summary>Does what a tap does, if the button can be used.</summary>
    public void Click()
    {
        if (CanBeUsed)
        {
            Guard.RunAll(Clicked, $"a click on '{Node}'");
        }
    }

    public virtual void OnPointerClick(PointerEvent e) => Click();
}
