using System.Numerics;

namespace Zerin.Engine;

/// <summary>The movements that games use most. Lengths are seconds.</summary>
public static class Tweens
{
    /// <summary>Place in the world.</summary>
    public static Tween MoveTo(this Node node, Vector3 position, float seconds) => Tween.Between(
        node, "place", () => node.Position, value => node.Position = value, position, seconds, Vector3.Lerp);

    /// <summary>Place within the parent.</summary>
    public static Tween MoveLocalTo(this Node node, Vector3 position, float seconds) => Tween.Between(
        node, "place", () => node.LocalPosition, value => node.LocalPosition = value, position, seconds, Vector3.Lerp);

    public static Tween MoveLocalXTo(this Node node, float x, float seconds) => Tween.Value(
        node, "place.x", () => node.LocalPosition.X, value => node.LocalPosition = node.LocalPosition with { X = value }, x, seconds);

    public static Tween MoveLocalYTo(this Node node, float y, float seconds) => Tween.Value(
        node, "place.y", () => node.LocalPosition.Y, value => node.LocalPosition = node.LocalPosition with { Y = value }, y, seconds);

    /// <summary>Distance from the anchors.</summary>
    public static Tween SlideTo(this UiNode node, Vector2 at, float seconds) =>
        Tween.Between(node, "at", () => node.At, value => node.At = value, at, seconds, Vector2.Lerp);

    public static Tween SlideXTo(this UiNode node, float x, float seconds) =>
        Tween.Value(node, "at.x", () => node.At.X, value => node.At = node.At with { X = value }, x, seconds);

    public static Tween SlideYTo(this UiNode node, float y, float seconds) =>
        Tween.Value(node, "at.y", () => node.At.Y, value => node.At = node.At with { Y = value }, y, seconds);

    public static Tween SizeTo(this UiNode node, Vector2 size, float seconds) =>
        Tween.Between(node, "size", () => node.Size, value => node.Size = value, size, seconds, Vector2.Lerp);

    public static Tween ScaleTo(this Node node, float scale, float seconds) => node.ScaleTo(new Vector2(scale), seconds);

    public static Tween ScaleTo(this Node node, Vector2 scale, float seconds) =>
        Tween.Between(node, "scale", () => node.Scale, value => node.Scale = value, scale, seconds, Vector2.Lerp);

    public static Tween ScaleXTo(this Node node, float x, float seconds) =>
        Tween.Value(node, "scale.x", () => node.Scale.X, value => node.Scale = node.Scale with { X = value }, x, seconds);

    /// <summary>Turns by the way that the numbers say: from 0 to 360 is a whole turn.</summary>
    public static Tween TurnTo(this Node node, float degrees, float seconds) =>
        Tween.Value(node, "turn", () => node.Angle, value => node.Angle = value, degrees, seconds);

    public static Tween FadeTo(this Renderer renderer, float alpha, float seconds) =>
        Tween.Value(renderer, "colour.alpha", () => renderer.Alpha, value => renderer.Alpha = value, alpha, seconds);

    public static Tween FadeTo(this CanvasGroup group, float alpha, float seconds) =>
        Tween.Value(group, "alpha", () => group.Alpha, value => group.Alpha = value, alpha, seconds);

    public static Tween ColourTo(this Renderer renderer, Colour colour, float seconds) =>
        Tween.Between(renderer, "colour", () => renderer.Colour, value => renderer.Colour = value, colour, seconds, Colour.Mix);

    /// <summary>
    /// Trembles around the place and ends exactly there, also when it is stopped. Strength is in units, on a canvas in
    /// pixels; vibrato is the number of swings a second, randomness the degrees by which their directions differ.
    /// </summary>
    public static Tween Shake(
        this Node node, float seconds, Vector2 strength, int vibrato = 10, float randomness = 90, bool fadeOut = true) =>
        Wobble(
            node, "place", seconds,
            () => Swings.Trembling(strength, Swings.Count(seconds, vibrato), randomness, fadeOut),
            static moved => new(moved.LocalPosition.X, moved.LocalPosition.Y),
            static (moved, place) => moved.LocalPosition = new(place, moved.LocalPosition.Z));

    /// <summary>
    /// Swells by that much and swings back to the start. Elasticity is how far it swings to the other side, 0 to 1.
    /// </summary>
    public static Tween Punch(
        this Node node, Vector2 strength, float seconds, int vibrato = 10, float elasticity = 1) =>
        Wobble(
            node, "scale", seconds, () => Swings.Springing(strength, Swings.Count(seconds, vibrato), elasticity),
            static moved => moved.Scale, static (moved, scale) => moved.Scale = scale);

    /// <summary>Like <see cref="Punch"/>, but is pushed away and springs back to its place.</summary>
    public static Tween PunchPlace(
        this Node node, Vector2 strength, float seconds, int vibrato = 10, float elasticity = 1) =>
        Wobble(
            node, "place", seconds, () => Swings.Springing(strength, Swings.Count(seconds, vibrato), elasticity),
            static moved => new(moved.LocalPosition.X, moved.LocalPosition.Y),
            static (moved, place) => moved.LocalPosition = new(place, moved.LocalPosition.Z));

    private static Tween Wobble(
        Node node, string name, float seconds, Func<Swings> make, Func<Node, Vector2> read, Action<Node, Vector2> write) =>
        new(node, name, seconds, Ease.Linear, () =>
        {
            var start = read(node);
            var swings = make();
            return share => write(node, start + swings.At(share));
        })
        {
            ReturnsToStart = true,
        };
}
