/*
 * Sizes the book, hangs pages into the containers from which its meshes are painted, and places
 * the camera so that a page or the whole book fits the screen. Changes of orientation, of the HUD
 * and of the player's mode lead through PlaceForReading to FitPortrait or FitLandscape, and both
 * end in Fit, which works out the camera's place. Fit shares its result with BookPinchZoom through
 * InitialPosition, so that a reader who has zoomed in is not pulled away. OnViewSetup has to run
 * first, as it connects the events, and zooming starts only after MoveBookToPlayModePosition.
 */
using System.Numerics;
using App.Activities.Books.Model;
using App.Activities.Books.Stack.Screens;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.Bookplayer.V1;
using Zerin.Engine;
using Zerin.TorvikIoc.Core.V1;
using Zerin.UIServices.V1.Core;
using Zerin.UIServices.V1.Interfaces;

namespace Zerin.BookPlayer.V3;

/// <summary>Gives the book its size, puts pages onto it and brings it to where the child looks.</summary>
public sealed class ECSBookModelController : ViewController<IECSBookModelView>, IECSBookModelController
{
    /// <summary>
    /// The size at which the model has a scale of 1, and also the one used when a book gives none.
    /// </summary>
    private const float DefaultWidth = 380;
    private const float DefaultHeight = 520;
    private const float LongestSide = 1024;
    private const float MoveSeconds = 0.5f;

    private readonly BookScreenPadding _bookPlayerPortraitDefault = new() { RightPaddingPercent = 0.003f };
    /// <summary>
    /// Leaves 1 - 0.065 - 0.161 = 0.774 of the height to the book, so the camera stands about 1.29
    /// times as far away when the height decides.
    /// </summary>
    private readonly BookScreenPadding _bookPlayerPortraitWithHudUp = new() { TopPaddingPercent = 0.065f, BottomPaddingPercent = 0.161f, RightPaddingPercent = 0.003f };
    private readonly BookScreenPadding _bookPlayerLandscapeDefault = new();
    private readonly BookScreenPadding _bookPlayerLandscapeWithHudUp = new() { TopPaddingPercent = 0.065f, BottomPaddingPercent = 0.143f };

    /// <summary>
    /// Set by FitPortrait alone and read by Centre, so it tells something only while the device is
    /// upright.
    /// </summary>
    private bool _showingLeftPage;
    private bool _isHudUp;

    public bool IsZoomed => Zoom.IsZoomedIn;

    [Inject]
    private IAppConfig AppConfig { get; set; } = null!; // The container fills all three.

    [Inject]
    private IBookPlayerOrientation Orientation { get; set; } = null!;

    [Inject]
    private IBookPlayerState Stage { get; set; } = null!;

    private BookCamera Camera => View.BookMainCamera;

    private BookPinchZoom Zoom => Camera.Node.Need<BookPinchZoom>();

    private BookExtent Extent => View.BookScaleReference;

    private IEnumerable<BookMesh> Covers =>
    [
        View.CoverModel_initial_Renderer, View.CoverModel_open_Renderer, View.CoverModel_default_Renderer, View.CoverModel_close_Renderer,
        View.CoverModel_closed_Renderer,
    ];

    public override void OnViewSetup(IView view)
    {
        base.OnViewSetup(view);
        Orientation.OnOrientationChange += FollowOrientation;
        Stage.OnChangeToBookPlayerMode += ShowForReading;
        // Handed over as a question and not as a value, so the zoom learns of a turned device
        // without being told.
        Zoom.IsUpright = () => Orientation.GetCurrentOrientation() == DeviceOrientation.PortraitAny;
    }

    public override void OnViewDestroy()
    {
        base.OnViewDestroy();
        // Orientation and Stage would otherwise go on calling this controller after its view is
        // gone.
        Orientation.OnOrientationChange -= FollowOrientation;
        Stage.OnChangeToBookPlayerMode -= ShowForReading;
    }

    public void Initialize() => View.PageStaticLeftModel.Active = false;

    public bool MapToLeftPage(Node page) => MapPage(page, View.PageStaticLeftContainer);

    public bool MapToRightPage(Node page) => MapPage(page, View.PageStaticRightContainer);

    public bool MapToFrontCover(Node page) => MapPage(page, View.CoverLeftPageContainer);

    public bool MapToInsideFrontCover(Node page) => MapPage(page, View.CoverLeftInsidePageContainer);

    public bool MapToBackCover(Node page) => MapPage(page, View.CoverRightPageContainer);

    public bool MapToInsideBackCover(Node page) => MapPage(page, View.CoverRightInsidePageContainer);

    public bool MapToAnimatedPageLeft(Node page) => MapPage(page, View.PageAnimatedLeftContainer);

    public bool MaptoAnimatedPageRight(Node page) => MapPage(page, View.PageAnimatedRightContainer);

    /// <summary>
    /// The insides of the covers count as well; a page without a parent is on no cover.
    /// </summary>
    public bool IsMappedToCover(Node page) =>
        page.Parent is { } parent && (parent == View.CoverLeftPageContainer || parent == View.CoverLeftInsidePageContainer ||
                                      parent == View.CoverRightPageContainer || parent == View.CoverRightInsidePageContainer);

    public void OverrideBookDimensions(float width, float height)
    {
        if (width <= 0 || height <= 0)
        {
            (width, height) = (DefaultWidth, DefaultHeight);
        }

        if (width > LongestSide || height > LongestSide)
        {
            // Shrinks both sides by the same share to keep the proportions: 2048 by 1536 gives a
            // share of 2 and becomes 1024 by 768.
            var share = MathF.Max(width, height) / LongestSide;
            (width, height) = (MathF.Round(width / share), MathF.Round(height / share));
        }

        var scale = new Vector2(width / DefaultWidth, height / DefaultHeight);
        View.BookModel.Scale = scale;
        ShowPagesOnModel();
        foreach (var (part, isScaled, widths) in PartsBesideBook())
        {
            part.Scale = isScaled ? scale : part.Scale;
            // scale.X * DefaultWidth is the width of this book in pixels. At 380 and -50 widths
            // the part moves 19000 pixels to the left, turned into units. A container and the
            // camera that looks at it have the same number, so they stay together.
            part.LocalPosition += new Vector3(scale.X * DefaultWidth / Screen.PixelsPerUnit * widths, 0, 0);
        }
    }

    public void MoveBookToPlayModePosition() => Orientation.ActivateBookPlayerOrientation().Then(() =>
    {
        Stage.SetToBookPlayerMode();
        // Has to come before zooming is allowed: from then on Fit reckons with InitialZoom and no
        // longer with the camera's own field of view, and IsZoomedIn compares against it.
        Zoom.InitialZoom = Camera.FieldOfView;
        Zoom.IsAllowed = true;
    });

    public void DisableZoomCapabilities() => Zoom.IsAllowed = false;

    public void CenterOnLeftPage() => Centre(isRightPage: false);

    public void CenterOnRightPage() => Centre(isRightPage: true);

    public void SetIsHudShowing(bool willShow, float duration)
    {
        _isHudUp = willShow;
        PlaceForReading(Orientation.GetCurrentOrientation());
    }

    public bool IsWorldPointWithinBookBounds(Vector3 mousePos, ref Vector2 normalizedPos)
    {
        // The height is turned round because mousePos counts from the other edge of the screen.
        // The depth is the distance from the camera to the near side of the book.
        var point = Camera.ScreenToWorld(new(mousePos.X, Screen.Height - mousePos.Y, Extent.Min.Z - Camera.Place.Z));
        var book = Rect.Between(new(Extent.Min.X, Extent.Min.Y), new(Extent.Max.X, Extent.Max.Y));
        var isInside = book.Contains(new(point.X, point.Y));
        // Gives shares of the book's size: in a book from -4 to 4, a point at 2 gives 6 / 8 =
        // 0.75. Zero is also a true corner of the book, so only the returned value tells inside
        // from outside.
        normalizedPos = isInside ? (new Vector2(point.X, point.Y) - new Vector2(book.X, book.Y)) / book.Size : Vector2.Zero;
        return isInside;
    }

    public void ActivateBookPaddingConfig(
        BookScreenPadding portrait, BookScreenPadding landscape, DeviceOrientation orientation, bool animate, bool inversePivot)
    {
        switch (orientation)
        {
            case DeviceOrientation.PortraitAny:
                FitPortrait(portrait, isRightPage: true);
                break;
            case DeviceOrientation.LandscapeAny:
                FitLandscape(landscape, inversePivot: true);
                break;
            default:
                Log.Error("We are in an unknown orientation!");
                break;
        }
    }

    public void HideBookModel() => View.BookModel.Parent!.Active = false; // The template's root.

    private void FollowOrientation(object? sender, BookOrientationArgs e)
    {
        // A turn of the device or a change to reading starts with the padding without HUD, until
        // SetIsHudShowing is called again.
        _isHudUp = false;
        PlaceForReading(e.Orientation);
    }

    private void ShowForReading(object? sender, EventArgs e) => FollowOrientation(sender, new(Orientation.GetCurrentOrientation()));

    private void Centre(bool isRightPage)
    {
        // The two are equal just when the other page is in view: the left one is shown (true) and
        // the right one is wanted (true), or both are false. In landscape nothing happens, as both
        // pages are seen.
        if (_showingLeftPage == isRightPage && Orientation.GetCurrentOrientation() == DeviceOrientation.PortraitAny)
        {
            // Drops any zoom first; otherwise Fit would only note the new place and leave the
            // camera where it is.
            Camera.FieldOfView = Zoom.InitialZoom = BookCamera.StartFieldOfView;
            FitPortrait(_isHudUp ? _bookPlayerPortraitWithHudUp : _bookPlayerPortraitDefault, isRightPage);
        }
    }

    private void PlaceForReading(DeviceOrientation orientation)
    {
        if (Stage.IsInIntroMode())
        {
            return;
        }

        switch (orientation)
        {
            case DeviceOrientation.PortraitAny:
                // Upright, the right half is shown, except for the back cover, which lies on the
                // left half.
                FitPortrait(_isHudUp ? _bookPlayerPortraitWithHudUp : _bookPlayerPortraitDefault, !Stage.IsInBackCoverMode());
                break;
            case DeviceOrientation.LandscapeAny:
                FitLandscape(_isHudUp ? _bookPlayerLandscapeWithHudUp : _bookPlayerLandscapeDefault, inversePivot: false);
                break;
            default:
                Log.Error("We are in an unknown orientation!");
                break;
        }
    }

    private void FitPortrait(BookScreenPadding padding, bool isRightPage)
    {
        _showingLeftPage = !isRightPage;
        Fit(padding, isRightPage ? Extent.Min with { X = Extent.Centre.X } : Extent.Min, isRightPage ? Extent.Max : Extent.Max with { X = Extent.Centre.X }, false);
    }

    /// <summary>The whole book, or its left half alone.</summary>
    private void FitLandscape(BookScreenPadding padding, bool inversePivot) =>
        Fit(padding, Extent.Min, inversePivot ? Extent.Max with { X = Extent.Centre.X } : Extent.Max, inversePivot);

    private void Fit(BookScreenPadding padding, Vector3 min, Vector3 max, bool inversePivot)
    {
        // With paddings of zero this is the area from min to max itself, wherever the camera
        // stands.
        var rect = padding.GetPaddedDimensions(min, max, Camera);
        var pivot = padding.CalculatePivotPointOfPadding(rect);
        // The height seen at a distance of 1; dividing by 360 halves the angle and turns it into
        // radians. While zooming is allowed, InitialZoom is used, as a pinch may have changed the
        // camera's own angle.
        var slope = 2 * MathF.Tan((Zoom.IsAllowed ? Zoom.InitialZoom : Camera.FieldOfView) * MathF.PI / 360);
        var (size, screen) = (max - min, DeviceScreen.Current);
        // A distance of size.Y / slope fills the screen with the book, and size.Y / rect.Height
        // moves back to make room for the padding. With a height of 10, of which 8 remain, and an
        // angle of 60 degrees this is 12.5 / 1.155, about 10.8.
        var byHeight = size.Y * size.Y / rect.Height / slope;
        var byWidth = screen.Height * (size.X * size.X / rect.Width) / (slope * screen.Width);
        // The larger distance wins, so that the book fits both ways. Y changes its sign because a
        // camera that goes down lifts the book: a height of 10 around zero with the upright HUD
        // padding has its pivot at 0.48, so the camera goes to -0.48 and the book appears above
        // the bar below.
        var place = new Vector3(inversePivot ? -pivot.X : pivot.X, -pivot.Y, min.Z - MathF.Max(byWidth, byHeight));
        Zoom.InitialPosition = place;

        // Who looks at it from nearby comes back to there.
        if (!Zoom.IsZoomedIn)
        {
            Camera.Node.MoveLocalTo(place, MoveSeconds).Eased(Ease.CubicInOut);
        }
    }

    /// <summary>
    /// Gives false and changes nothing if the page already hangs there. Otherwise its scale and
    /// position start afresh, so nothing is left over from the former parent.
    /// </summary>
    private bool MapPage(Node page, Node parent)
    {
        if (page.Parent == parent)
        {
            return false;
        }

        page.SetParent(parent, keepWorld: false);
        (page.Scale, page.LocalPosition, page.Layer) = (Vector2.One, Vector3.Zero, AppConfig.UILayerName);
        foreach (var child in page.Children)
        {
            child.Layer = AppConfig.BookLayerName;
        }

        return true;
    }

    private void ShowPagesOnModel()
    {
        // All five cover models get the same four sides, so the cover looks the same whichever of
        // them is being shown.
        foreach (var cover in Covers)
        {
            cover.Show(4, View.LeftCoverRenderTextureCamera);
            cover.Show(3, View.InsideCoverLeftRenderTextureCamera);
            cover.Show(0, View.InsideCoverRightRenderTextureCamera);
            cover.Show(1, View.RightCoverRenderTextureCamera);
        }

        View.PageStaticLeftModelRenderer.Show(1, View.LeftPageStaticRenderTextureCamera);
        View.PageStaticRightModelRenderer.Show(1, View.RightPageStaticRenderTextureCamera);
        // The turning page is a single mesh, with its two sides in slots 1 and 2.
        View.AnimationPageModelRenderer.Show(1, View.LeftPageAnimatedRenderTextureCamera);
        View.AnimationPageModelRenderer.Show(2, View.RightPageAnimatedRenderTextureCamera);
    }

    /// <summary>How many widths of the book each waits beside it, so that no two are ever seen together.</summary>
    private IEnumerable<(Node Part, bool IsScaled, int Widths)> PartsBesideBook() =>
    [
        (View.CoverLeftPageContainer, true, -50), (View.LeftCoverRenderTextureCamera.Node, true, -50),
        (View.CoverLeftInsidePageContainer, true, -40), (View.InsideCoverLeftRenderTextureCamera.Node, true, -40),
        (View.PageStaticLeftContainer, true, -30), (View.LeftPageStaticRenderTextureCamera.Node, true, -30), (View.PageStaticLeftShadow, true, -30),
        (View.PageAnimatedLeftContainer, true, -10), (View.LeftPageAnimatedRenderTextureCamera.Node, true, -10), (View.PageAnimatedLeftShadow, true, -10),
        (View.PageStaticRightContainer, true, 10), (View.RightPageStaticRenderTextureCamera.Node, true, 10), (View.PageStaticRightShadow, true, 10),
        (View.PageAnimatedRightContainer, true, 30), (View.RightPageAnimatedRenderTextureCamera.Node, true, 30), (View.PageAnimatedRightShadow, true, 30),
        (View.InsideCoverRightRenderTextureCamera.Node, true, 40), (View.CoverRightInsidePageContainer, true, 40),
        (View.CoverRightPageContainer, true, 50), (View.RightCoverRenderTextureCamera.Node, true, 50),
    ];
}
