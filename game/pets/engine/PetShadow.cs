using App.UI.Kit;
using Zerin.Engine;

namespace App.Pets.Engine;

/// <summary>The flat shadow under a pet.</summary>
internal static class PetShadow
{
    private const float Width = 330;
    private const float Room = 40;

    public static Node Make() => new("Shadow", new SpriteRenderer
    {
        Order = 9,
        Sprite = Sprite.Draw(Width + (2 * Room), (Width / 5) + (2 * Room), static pen =>
            pen.Shadow(Outline.Ellipse(new(Room, Room, Width, Width / 5)), 0, 14, Palette.Ink.WithAlpha(0.26f))),
    })
    { LocalPosition = new(0.1f, 0.06f, 0) };
}
