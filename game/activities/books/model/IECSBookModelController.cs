using System.Numerics;
using Zerin.Engine;

namespace Zerin.BookPlayer.V3.Interfaces;

/// <summary>The book on the table, as its systems see it.</summary>
public interface IECSBookModelController
{
    /// <summary>The child looks at a part of it from nearby.</summary>
    bool IsZoomed { get; }

    /// <returns>Whether it lay somewhere else before; the same for all others.</returns>
    bool MapToLeftPage(Node page);

    bool MapToRightPage(Node page);

    bool MapToFrontCover(Node page);

    bool MapToInsideFrontCover(Node page);

    bool MapToBackCover(Node page);

    bool MapToInsideBackCover(Node page);

    bool MapToAnimatedPageLeft(Node page);

    bool MaptoAnimatedPageRight(Node page);

    bool IsMappedToCover(Node page);

    void OverrideBookDimensions(float width, float height);

    void Initialize();

    void MoveBookToPlayModePosition();

    void DisableZoomCapabilities();

    void CenterOnLeftPage();

    void CenterOnRightPage();

    void SetIsHudShowing(bool willShow, float duration);

    /// <param name="mousePos">In pixels of the screen, y from the top.</param>
    /// <param name="normalizedPos">The place on the book, 0 to 1 from its lower left corner.</param>
    bool IsWorldPointWithinBookBounds(Vector3 mousePos, ref Vector2 normalizedPos);

    void ActivateBookPaddingConfig(BookScreenPadding portrait, BookScreenPadding landscape, DeviceOrientation orientation, bool animate, bool inversePivot);

    void HideBookModel();
}
