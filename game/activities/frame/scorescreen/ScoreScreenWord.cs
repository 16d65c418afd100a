using App.UI.Kit;
using Zerin.Engine;

namespace App.ScoreScreen.Scripts;

/// <summary>A picture of the round, with a mark that says how it went. It can be tapped to meet its word again.</summary>
public sealed class ScoreScreenWord : Component
{
    private const float OutlineWidth = 8;

    private Action? _clicked;

    public required Image Picture { get; init; }

    public required WordCard Card { get; init; }

    public required Button Button { get; init; }

    /// <param name="icon">Null leaves the card empty.</param>
    /// <param name="wasRight">Null for a card without a mark.</param>
    /// <param name="outlineColour">The card's rim.</param>
    /// <param name="onClick">Null for a card that is only looked at.</param>
    /// <param name="interactableOnClick">Whether it can be tapped again and again.</param>
    public void Init(Sprite? icon, bool? wasRight, Colour outlineColour, Action? onClick, bool interactableOnClick)
    {
        Picture.Sprite = icon;
        (Card.Rim.BorderWidth, Card.Rim.Border) = (OutlineWidth, outlineColour);
        Card.WasRight = wasRight;
        Button.Enabled = onClick is not null;
        _clicked = () =>
        {
            Button.Interactable = interactableOnClick;
            onClick?.Invoke();
        };
        Button.Clicked += _clicked;
    }

    protected override void OnDestroy() => Button.Clicked -= _clicked;
}
