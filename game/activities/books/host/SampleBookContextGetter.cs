using BookPlayer.Scripts.Bookplayer;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.TorvikIoc.Core.V1;

namespace Zerin.BookPlayer.V3.Sample;

public sealed class SampleBookContextGetter : IBookContextGetter
{
    public BookPlayerContext GetBookContext() => Context.GetContext<BookPlayerContext>() ?? throw new InvalidOperationException("No book is open.");
}
