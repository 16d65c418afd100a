using System.Numerics;

namespace Zerin.Engine;

/// <summary>The movements that games use most. Lengths are seconds.</summary>
public static class Tweens
{
    /// <summary>Place in the world.</summary>
    public static Tween MoveTo(this Node node, Vector3 position, float seconds) => throw new NotImplementedException();

    /// <summary>Place within the parent.</summary>
    public static Tween MoveLocalTo(this Node node, Vector3 position, float seconds) => throw new NotImplementedException();

    public static Tween MoveLocalXTo(this Node node, float x, float seconds) => throw new NotImplementedException();

    public static Tween MoveLocalYTo(this Node node, float y, float seconds) => throw new NotImplementedException();

    /// <summary>Distance from the anchors.</summary>
    public static Tween SlideTo(this UiNode node, Vector2 at, float seconds) => throw new NotImplementedException();

    public static Tween SizeTo(this UiNode node, Vector2 size, float seconds) => throw new NotImplementedException();

    public static Tween ScaleTo(this Node node, float scale, float seconds) => throw new NotImplementedException();

    public static Tween ScaleTo(this Node node, Vector2 scale, float seconds) => throw new NotImplementedException();

    public static Tween TurnTo(this Node node, float degrees, float seconds) => throw new NotImplementedException();

    public static Tween FadeTo(this Renderer renderer, float alpha, float seconds) => throw new NotImplementedException();

    public static Tween FadeTo(this CanvasGroup group, float alpha, float seconds) => throw new NotImplementedException();

    public static Tween ColourTo(this Renderer renderer, Colour colour, float seconds) => throw new NotImplementedException();

    /// <summary>Trembles around the place and ends exactly there. Strength is in units, on a canvas in pixels.</summary>
    public static Tween Shake(
        this Node node, float seconds, Vector2 strength, int vibrato = 10, float randomness = 90, bool fadeOut = true) =>
        throw new NotImplementedException();

    /// <summary>Swells by that much and swings back to the start.</summary>
    public static Tween Punch(this Node node, Vector2 strength, float seconds, int vibrato = 10, float elasticity = 1) =>
        throw new NotImplementedException();
}
