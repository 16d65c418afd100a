/*
 * Works out which part of the book's own area stays free once the padding is taken off, and which
 * point of it the camera should aim for. GetPaddedDimensions goes from the world to the screen,
 * takes off pixels and then shares, and goes back to the world. CalculatePivotPointOfPadding then
 * picks a point in that rectangle by PaddingPivot. The shares and the pivot are clamped to 0 to 1
 * when set, the pixels are not.
 */
using System.Numerics;
using App.Activities.Books.Model;
using Zerin.Engine;

namespace Zerin.BookPlayer.V3;

/// <summary>The part of the screen that is left to the book: pixels from each edge, then shares of what remains.</summary>
public sealed class BookScreenPadding
{
    private const float Tolerance = 0.00001f;

    public float TopPaddingPercent { get; set => field = Math.Clamp(value, 0, 1); }

    public float BottomPaddingPercent { get; set => field = Math.Clamp(value, 0, 1); }

    public float LeftPaddingPercent { get; set => field = Math.Clamp(value, 0, 1); }

    public float RightPaddingPercent { get; set => field = Math.Clamp(value, 0, 1); }

    public int RightPaddingPixels { get; set; }

    public int LeftPaddingPixels { get; set; }

    public int TopPaddingPixels { get; set; }

    public int BottomPaddingPixels { get; set; }

    /// <summary>Where in that part the book is held.</summary>
    public Vector2 PaddingPivot { get; set => field = Vector2.Clamp(value, Vector2.Zero, Vector2.One); } = new(0.5f);

    /// <summary>What remains of the place that a part of the book takes on the screen, as a place of the book's world.</summary>
    public Rect GetPaddedDimensions(Vector3 min, Vector3 max, BookCamera camera)
    {
        // Both corners are taken at the depth of min, so perspective does not make one of them
        // look nearer than the other.
        var (from, to) = (camera.WorldToScreen(min), camera.WorldToScreen(max with { Z = min.Z }));
        var (left, right) = (from.X + LeftPaddingPixels, to.X - RightPaddingPixels);
        var (bottom, top) = (from.Y + BottomPaddingPixels, to.Y - TopPaddingPixels);
        var (width, height) = (right - left, top - bottom);
        // Shares count from what the pixels leave: 1000 pixels less 100 at the left are 900, and a
        // left share of 0.1 then starts at 100 + 90 = 190.
        var lowest = camera.ScreenToWorld(new(left + (width * LeftPaddingPercent), bottom + (height * BottomPaddingPercent), from.Z));
        var highest = camera.ScreenToWorld(new(right - (width * RightPaddingPercent), top - (height * TopPaddingPercent), to.Z));
        return Rect.Between(new(lowest.X, lowest.Y), new(highest.X, highest.Y));
    }

    /// <summary>
    /// A pivot of 0 is the rectangle's own X and Y, 1 the opposite corner: X 2, width 4 and pivot
    /// 0.5 give 4.
    /// </summary>
    public Vector2 CalculatePivotPointOfPadding(Rect padRect) => new Vector2(padRect.X, padRect.Y) + (padRect.Size * PaddingPivot);

    public Vector2 GetPivotPointOfPadding(Rect padRect) => CalculatePivotPointOfPadding(padRect);

    public Vector2 GetPivotPointOfPadding(Vector3 min, Vector3 max, BookCamera camera) => CalculatePivotPointOfPadding(GetPaddedDimensions(min, max, camera));

    public bool IsSamePadding(BookScreenPadding? otherPadding) => otherPadding is not null && IsPaddingEqualToThis(otherPadding);

    /// <summary>
    /// Pixels must match exactly, while shares and pivot may differ by less than Tolerance, as they
    /// are floats. Zip pairs them by position, so a new share belongs in Shares to be compared.
    /// </summary>
    public bool IsPaddingEqualToThis(BookScreenPadding otherPadding) =>
        (TopPaddingPixels, BottomPaddingPixels, LeftPaddingPixels, RightPaddingPixels) ==
        (otherPadding.TopPaddingPixels, otherPadding.BottomPaddingPixels, otherPadding.LeftPaddingPixels, otherPadding.RightPaddingPixels) &&
        Shares(this).Zip(Shares(otherPadding), static (one, other) => Math.Abs(one - other) < Tolerance).All(static isSame => isSame);

    private static float[] Shares(BookScreenPadding padding) =>
    [
        padding.TopPaddingPercent, padding.BottomPaddingPercent, padding.LeftPaddingPercent, padding.RightPaddingPercent,
        padding.PaddingPivot.X, padding.PaddingPivot.Y,
    ];
}
