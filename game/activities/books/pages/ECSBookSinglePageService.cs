using App.Activities.Books.Pages;
using App.Activities.Books.Player;
using Zerin.BookPlayer.V3.Interfaces;

namespace Zerin.BookPlayer.V3;

/// <summary>Opens the one page that the clock has come to, on an upright screen.</summary>
public sealed class ECSBookSinglePageService(IECSBookPlayerAPIService book, IECSBookPlayerUIViewController hud) : IECSBookSinglePageService
{
    private const string Kind = "pageSingle";

    private PageList.Leaf[] _pages = [];
    private (PageList.Leaf[] Previous, PageList.Leaf[] Next) _near = ([], []);

    public bool Initialized { get; private set; }

    public void SystemStart(IECSTimelineState state)
    {
        _pages = PageList.Start(book, Kind, ["content"], ["number"]);
        _near = ([], _pages[..Math.Min(2, _pages.Length)]);
        hud.SetTotalPageNumber(_pages.Length);
        hud.SetMinPageNumber(PageList.LeastNumber(book));
        Initialized = true;
    }

    public void SystemUpdate(double time, IECSTimelineState state)
    {
        // The picture stays while pages are turned back or on.
        if (state.CurrentState == TimelineState.Rewind || hud.IsForwardScrolling)
        {
            return;
        }

        for (var i = 0; i < _pages.Length; i++)
        {
            var page = _pages[i];
            if (page.Time.Holds(time))
            {
                var isLast = i == _pages.Length - 1;
                page.Contents[0]?.SetState(isLast ? Activation.BackInsideCover : Activation.Right);
                page.Entity.SetState(isLast ? Activation.LastSinglePage : Activation.Current);
                _near = PageList.FindNeighbours(_pages, i, _near with { Previous = [] });
                hud.SetPageNumber(PageList.NumberOf(page.Entity, Kind, "number"));
            }
            else
            {
                var target = _near.Previous.Contains(page) || _near.Next.Contains(page) ? Activation.Near : Activation.Hidden;
                page.Contents[0]?.SetState(target);
                page.Entity.SetState(target);
            }
        }
    }

    public void SystemEnd(IECSTimelineState state) => (_pages, Initialized) = ([], false);
}
