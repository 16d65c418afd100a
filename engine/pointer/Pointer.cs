using System.Numerics;

namespace Zerin.Engine;

/// <summary>The primary pointer in this step: the left button or the first finger. In pixels of the virtual screen.</summary>
public static class Pointer
{
    public static Vector2 Position => Game.Current.Input.Position;
    public static bool WentDown => Game.Current.Input.WentDown;
    public static bool IsHeld => Game.Current.Input.IsHeld;
    public static bool WentUp => Game.Current.Input.WentUp;

    /// <summary>What went up was a hand that had only lain there. What it did was not meant.</summary>
    public static bool OnlyLay => Game.Current.Input.OnlyLay;

    /// <summary>All fingers on the glass; a held left button counts as one.</summary>
    public static IReadOnlyList<Touch> Touches => Game.Current.Input.Touches;

    /// <summary>
    /// For those who follow the pointer without being told of it: no other finger takes its place any more. Only one that has not
    /// moved yet may still turn out to be a hand that lies there, beside the finger that moves or taps.
    /// </summary>
    /// <param name="alsoAtRest">It has taken hold of something, and may wait there as long as it likes.</param>
    public static void Keep(bool alsoAtRest = false) =>
        Game.Current.Input.Grip = alsoAtRest || Game.Current.Input.Grip == Grip.Kept ? Grip.Kept : Grip.Followed;

    /// <summary>Somebody draws or carries with it, as told by <see cref="Keep"/>. A tap on what could be carried is not yet that.</summary>
    public static bool IsFollowed => Game.Current.Input.IsFollowed;

    /// <summary>Whether any UI element that takes pointer events lies under the pointer, whatever its alpha.</summary>
    public static bool IsOverUi => Game.Current.Pointers.Targets.ElementAt(Position, out _) is not null;

    /// <summary>What a touch would meet where the pointer is.</summary>
    public static Node? Target => Game.Current.Pointers.Targets.At(Position);

    /// <summary>Also what lies behind it, from the front to the back.</summary>
    public static IReadOnlyList<PointerHit> Hits => Game.Current.Pointers.Targets.AllAt(Position);

    /// <summary>The collider in front at a point of the screen, if no UI lies before it.</summary>
    public static Collider? ColliderAt(Vector2 pixels) => Game.Current.Pointers.Targets.UncoveredColliderAt(pixels);

    /// <summary>Gives the mouse's pointer another look, in pixels of the display. Fingers have none.</summary>
    /// <param name="picture">It stays the caller's.</param>
    /// <param name="tip">The point of the picture that touches, from its upper left corner.</param>
    public static void Show(Texture picture, Vector2 tip) => Game.Current.Devices.Window.ShowPointer(picture, tip);

    public static void ShowUsual() => Game.Current.Devices.Window.ShowPointer(null, default);
}
