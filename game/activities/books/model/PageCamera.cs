using System.Numerics;
using Zerin.Engine;

namespace Zerin.BookPlayer.V3;

/// <summary>
/// One side of a page or of the cover. Where it lies flat, its pictures themselves are seen, sharp and alive; for a page that
/// turns they are drawn into a texture. Until then it waits far beside the book.
/// </summary>
#pragma warning disable CA1001 // A component is told of its end.
public sealed class PageCamera : Component
#pragma warning restore CA1001
{
    private BranchPicture? _picture;
    private Vector3? _home;
    private bool _isStale = true;

    /// <summary>Holds what is drawn on this side.</summary>
    public required Node Container { get; init; }

    /// <summary>Falls onto the page near the fold.</summary>
    public Node? Shadow { get; init; }

    public required SortingGroup Group { get; init; }

    /// <summary>As it was when it was last asked for after a change.</summary>
    public Texture? Picture
    {
        get
        {
            if (_isStale && _picture is not null)
            {
                _isStale = false;
                _picture.View = FindView();
                _picture.Redraw();
            }

            return _picture?.Texture;
        }
    }

    /// <summary>Called with each new size of the book.</summary>
    public void SetSize(int width, int height)
    {
        _picture?.Dispose();
        _picture = new BranchPicture(Container.Parent!, new Rect(0, 0, width, height), width, isOpaque: true); // It stands on a canvas of its own.
        _isStale = true;
    }

    /// <summary>Something else is to be seen on it.</summary>
    public void MarkChanged() => _isStale = true;

    /// <param name="corner">The upper left corner of the page, in the book's world.</param>
    /// <param name="order">Above what it lies.</param>
    public void Lay(Vector2 corner, int order)
    {
        _home ??= Container.LocalPosition;
        Group.Order = order;
        Container.LocalPosition = new(corner, 0);
        if (Shadow is not null)
        {
            (Shadow.LocalPosition, Shadow.Scale) = (Container.LocalPosition, Container.Scale);
        }
    }

    public void PutAway()
    {
        if (_home is { } home)
        {
            Container.LocalPosition = home;
            if (Shadow is not null)
            {
                Shadow.LocalPosition = home;
            }

            _home = null;
        }
    }

    protected override void OnDestroy() => _picture?.Dispose();

    private Rect FindView()
    {
        var (upper, lower) = (Container.LocalToWorld(Vector2.Zero), Container.LocalToWorld(BookModelTemplate.PageSize * new Vector2(1, -1)));
        return Rect.Between(new(upper.X, lower.Y), new(lower.X, upper.Y));
    }
}
