using Zerin.Engine;

namespace Zerin.Bookplayer.V1;

/// <summary>What may fill the screen when the book is looked at from nearby.</summary>
public interface IBookBoundsGetter
{
    /// <summary>Where 0 to 1 is the screen.</summary>
    Rect GetBoundsNormalized();

    bool IsZoomAllowed();
}
