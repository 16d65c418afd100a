using System.Numerics;
using Zerin.Engine;

namespace App.Activities.Books.Model;

/// <summary>One side of a page or of the cover. Until it lies on the book it waits far beside it; paper that turns shows it from there.</summary>
public sealed class PageSide : Component
{
    private Vector3? _home;

    /// <summary>Holds what is printed on this side. Its origin is the upper left corner.</summary>
    public required Node Container { get; init; }

    /// <summary>Falls onto the page near the fold, as long as it lies on the book.</summary>
    public Node? Shadow { get; init; }

    public required SortingGroup Group { get; init; }

    /// <param name="corner">The upper left corner of the page, in the book's world.</param>
    /// <param name="order">Above what it lies.</param>
    public void Lay(Vector2 corner, int order)
    {
        _home ??= Container.LocalPosition;
        Group.Order = order;
        Container.LocalPosition = new(corner, 0);
        if (Shadow is not null)
        {
            (Shadow.LocalPosition, Shadow.Scale, Shadow.Active) = (Container.LocalPosition, Container.Scale, true);
        }
    }

    public void PutAway()
    {
        if (_home is { } home)
        {
            Container.LocalPosition = home;
            if (Shadow is not null)
            {
                Shadow.Active = false;
            }

            _home = null;
        }
    }
}
