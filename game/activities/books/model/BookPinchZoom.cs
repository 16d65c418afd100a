/*
 * Turns touches into a closer view of the book: each frame OnUpdate chooses by the number of
 * fingers whether to pinch, to pan or to wait. A pinch narrows the camera's field of view and a
 * pan shifts the camera sideways. Some frames after the last touch, StayOnBook glides to a view
 * without gaps, or back to InitialPosition and InitialZoom. Whoever places the camera has to keep
 * these two up to date.
 */
using System.Numerics;
using App.Activities.Books.Model;
using Zerin.Engine;

namespace Zerin.Bookplayer.V1;

/// <summary>Two fingers bring the book nearer; one finger then moves it.</summary>
public sealed class BookPinchZoom : Component, IBookBoundsGetter
{
    private const float PerspectiveZoomSpeed = 0.025f;
    private const float FieldOfViewMin = 10;
    private const float ZoomAnimationDuration = 0.5f;
    private const float ZoomedInShare = 0.8f;
    private const int FramesUntilEnd = 10;

    private bool _isZooming;
    private bool _inputAllowed = true;
    private int _framesSinceTouch;

    /// <summary>The field of view to come back to.</summary>
    public float InitialZoom { get; set; } = BookCamera.StartFieldOfView;

    /// <summary>The place of the camera to come back to.</summary>
    public Vector3 InitialPosition { get; set; }

    public bool IsAllowed { get; set; }

    public required BookCamera Camera { get; init; }

    public required BookExtent Extent { get; init; }

    /// <summary>Only the right half of the book is seen.</summary>
    public Func<bool> IsUpright { get; set; } = static () => false;

    /// <summary>
    /// A smaller field of view means a nearer book: with an InitialZoom of 50 the limit is 40.
    /// During a gesture any field of view counts, so Pan works from the first frame of a pinch.
    /// </summary>
    public bool IsZoomedIn => IsAllowed && (_isZooming || Camera.FieldOfView <= InitialZoom * ZoomedInShare);

    public bool IsZoomAllowed() => IsAllowed;

    public Rect GetBoundsNormalized()
    {
        var from = IsUpright() ? Extent.Min with { X = Extent.Centre.X } : Extent.Min;
        return Rect.Between(Camera.WorldToViewport(from), Camera.WorldToViewport(Extent.Max));
    }

    public void ResetZoom() => (Camera.FieldOfView, Camera.Place) = (InitialZoom, InitialPosition);

    protected override void OnUpdate()
    {
        if (!IsAllowed || !_inputAllowed)
        {
            return;
        }

        switch (Pointer.Touches)
        {
            case [var first, var second, ..]:
                (_isZooming, _framesSinceTouch) = (true, 0);
                Pinch(first, second);
                break;
            case [var only] when IsZoomedIn:
                (_isZooming, _framesSinceTouch) = (true, 0);
                Pan(only);
                break;
            default:
                // Only the eleventh frame in a row without a touch ends the gesture, so fingers
                // lifted for a moment do not start the glide.
                if (_isZooming && ++_framesSinceTouch > FramesUntilEnd)
                {
                    _isZooming = false;
                    StayOnBook();
                }

                break;
        }
    }

    private void Pinch(Touch first, Touch second)
    {
        Pan(first);
        var before = Vector2.Distance(first.Position - first.Delta, second.Position - second.Delta);
        var under = WorldAt(first.Position);
        // Fingers that part from 200 to 240 pixels give (200 - 240) * 0.025, which is one degree
        // less. The floor keeps the angle above zero.
        Camera.FieldOfView = MathF.Max(1, Camera.FieldOfView + ((before - Vector2.Distance(first.Position, second.Position)) * PerspectiveZoomSpeed));
        // Puts the point that was under the first finger back under it, so the book grows around
        // that finger.
        Camera.Place += under - WorldAt(first.Position);
    }

    private void Pan(Touch touch)
    {
        if (IsZoomedIn)
        {
            Camera.Place += WorldAt(touch.Position - touch.Delta) - WorldAt(touch.Position);
        }
    }

    private Vector3 WorldAt(Vector2 pixels) => Camera.ScreenToWorld(new(pixels, -Camera.Place.Z));

    /// <summary>No edge of the screen is left without book that could show some.</summary>
    private void StayOnBook()
    {
        var bounds = GetBoundsNormalized();
        if (!IsZoomedIn || bounds is { Width: < 1, Height: < 1 })
        {
            Animate(InitialPosition, InitialZoom);
            return;
        }

        var (x, y) = (Camera.Place.X, Camera.Place.Y);
        x = bounds.Width < 1 ? InitialPosition.X : Camera.ViewportToWorld(new(MiddleOf(bounds.Left, bounds.Right), 0.5f, -Camera.Place.Z)).X;
        y = bounds.Height < 1 ? InitialPosition.Y : Camera.ViewportToWorld(new(0.5f, MiddleOf(bounds.Bottom, bounds.Top), -Camera.Place.Z)).Y;
        Animate(new(x, y, InitialPosition.Z), MathF.Max(FieldOfViewMin / 2, Camera.FieldOfView));
    }

    /// <summary>
    /// Takes the book's edges as shares of the screen and gives the new middle: a left edge at 0.2
    /// gives 0.7, a right edge at 0.8 gives 0.3. Both gaps at once cannot occur, as StayOnBook asks
    /// only when the book covers at least a whole screen that way.
    /// </summary>
    private static float MiddleOf(float low, float high) => low > 0 ? low + 0.5f : high < 1 ? high - 0.5f : 0.5f;

    private void Animate(Vector3 place, float fieldOfView)
    {
        // Touches are ignored until the glide is over, as they would change the same place and
        // field of view.
        _inputAllowed = false;
        Camera.Node.MoveLocalTo(place, ZoomAnimationDuration).OnComplete(() => _inputAllowed = true);
        Tween.Value(Camera, "fieldOfView", () => Camera.FieldOfView, value => Camera.FieldOfView = value, fieldOfView, ZoomAnimationDuration);
    }
}
