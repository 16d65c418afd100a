using Zerin.Engine;

namespace App.UI.Scripts;

/// <summary>Lights up a sprite for as long as it is pressed.</summary>
public sealed class HighlightSprite : Component, IPointerDown, IPointerUp
{
    private const float Duration = 0.35f;

    public required SpriteRenderer SpriteRenderer { get; init; }

    public void OnPointerDown(PointerEvent e) => SpriteRenderer.FadeTo(1, Duration);

    public void OnPointerUp(PointerEvent e) => SpriteRenderer.FadeTo(0, Duration);
}
