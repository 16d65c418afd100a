using Zerin.BookPlayer.V3.Common;
using Zerin.BookPlayer.V3.Interfaces;

namespace Zerin.BookPlayer.V3.Sample;

public sealed class SampleBookHandler(IRuntimeCache cache, IBookWrapper wrapper) : IBookHandler
{
    /// <summary>Reading positions are kept nowhere yet.</summary>
    public void UpdateActivitySession(ISessionValues sessionValues) { }

    public void OnBookEnd(float percent) => cache.Remove<BookPlayerArgs>();

    public void OnBookReady()
    {
        wrapper.OnBookEnd += OnBookEnd;
        wrapper.UpdateActivitySession += UpdateActivitySession;
    }
}
