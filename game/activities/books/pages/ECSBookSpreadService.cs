using App.Activities.Books.Pages;
using App.Activities.Books.Player;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.ECS.V1;
using Zerin.Engine;

namespace Zerin.BookPlayer.V3;

/// <summary>Opens the two pages that the clock has come to.</summary>
public sealed class ECSBookSpreadService(IECSBookPlayerAPIService book, IECSBookPlayerUIViewController hud) : IECSBookSpreadService
{
    private const string Kind = "pageSpread";

    private PageList.Leaf[]? _spreads;
    private (PageList.Leaf[] Previous, PageList.Leaf[] Next) _near = ([], []);

    public bool Initialized => true;

    public void SystemStart(IECSTimelineState state)
    {
        _spreads = PageList.Start(book, Kind, ["left_content", "right_content"], ["left_number", "right_number"]);

        // The book is about to open: its first pages should have their pictures by then.
        _near = ([], _spreads[..Math.Min(2, _spreads.Length)]);
        var singlePages = book.EntitiesContainingType("pageSingle", "time").Length;
        hud.SetTotalPageNumber(singlePages > 0 ? singlePages : 2 * _spreads.Length);
        hud.SetMinPageNumber(PageList.LeastNumber(book));
    }

    public void SystemUpdate(double time, IECSTimelineState state)
    {
        if (_spreads is null)
        {
            Log.Warning("No relevant entities found for spreadService");
            return;
        }

        for (var i = 0; i < _spreads.Length; i++)
        {
            var spread = _spreads[i];
            if (spread.Time.Holds(time))
            {
                Open(_spreads, i);
                hud.SetPageNumber(PageList.NumberOf(spread.Entity, Kind, "left_number", "right_number"));
            }
            else if (_near.Previous.Contains(spread) || _near.Next.Contains(spread))
            {
                Close(spread, Activation.Near, static content => content.State() is Activation.LeftAnimPage or Activation.RightAnimPage);
            }
            else
            {
                Close(spread, Activation.Hidden, static _ => false);
            }
        }
    }

    public void SystemEnd(IECSTimelineState state) => _spreads = null;

    private static void Close(PageList.Leaf spread, string state, Func<Entity, bool> stays)
    {
        if (spread.Entity.State() == state)
        {
            return;
        }

        spread.Entity.SetState(state);
        foreach (var content in spread.Contents)
        {
            if (content is not null && !stays(content))
            {
                content.SetState(state);
            }
        }
    }

    private void Open(PageList.Leaf[] spreads, int index)
    {
        var spread = spreads[index];
        if (spread.Entity.State() == Activation.Current)
        {
            return;
        }

        spread.Entity.SetState(Activation.Current);
        spread.Contents[0]?.SetState(index == 0 ? Activation.FrontInsideCover : Activation.Left);
        spread.Contents[1]?.SetState(index == spreads.Length - 1 ? Activation.BackInsideCover : Activation.Right);
        _near = PageList.FindNeighbours(spreads, index, _near);
    }
}
