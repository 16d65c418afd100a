using BookPlayer.Scripts.Bookplayer;

namespace Zerin.BookPlayer.V3.Interfaces;

public interface IBookContextGetter
{
    BookPlayerContext GetBookContext();
}
