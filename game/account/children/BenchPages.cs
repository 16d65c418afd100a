using App.UI.Kit;
using App.UI.Scripts;
using Zerin.Engine;

namespace App.Account.Children;

/// <summary>Cards side by side on the bench. Many of them lie on several pages, which arrows, dots or a finger turn.</summary>
public sealed class BenchPages : UiNode
{
    public const float PlaceWidth = 400;

    private const float ArrowInset = 84;

    private readonly Grid _row = new() { FitsWidth = true };
    private readonly PageDots _dots = new("Dots") { Anchors = Anchors.Top, At = new(0, -216) };
    private readonly UiNode _arrows = new("Arrows") { Anchors = Anchors.Fill, Active = false };
    private readonly RoundButton _back;
    private readonly RoundButton _next;
    private readonly HorizontalScrollSnap _snap;
    private readonly UiNode _view;

    public BenchPages() : base("Pages of children")
    {
        Anchors = Anchors.Fill;
        var row = new UiNode("Pages", _row) { Anchors = Anchors.LeftEdge, Pivot = new(0, 0.5f) };
        var scroll = new ScrollView { Content = row, Horizontal = true, Vertical = false };
        _snap = new HorizontalScrollSnap { ScrollRect = scroll, Pagination = _dots };
        _view = Bench.View(Bench.Width, row);
        _snap.OnPageChange += (page, _) => ShowWaysFrom(page);
        _arrows.Children.Add(_back = Arrow(Icon.Back, Anchors.TopLeft, 1, _snap.SlidePrev));
        _arrows.Children.Add(_next = Arrow(Icon.Next, Anchors.TopRight, -1, _snap.SlideNext));
        Children.Add(new UiNode("Scroll", scroll, _snap) { Anchors = Anchors.Fill, Children = { _view } });
        Children.Add(_dots);
        Children.Add(_arrows);
    }

    /// <summary>Takes the place of the cards that lay there. Ends when they can be seen.</summary>
    /// <param name="cards">From left to right.</param>
    /// <param name="shown">The card whose page is opened.</param>
    /// <param name="ct">Ends with the scene.</param>
    public async Task Lay(IReadOnlyList<Node> cards, int shown, CancellationToken ct)
    {
        foreach (var old in _row.Node.Children.ToArray())
        {
            old.DestroyNow();
        }

        var places = Math.Max(1, (int)(_view.BoxSize.X / PlaceWidth));
        var pages = cards.Chunk(places).ToArray();
        _row.CellSize = _view.BoxSize;
        foreach (var page in pages)
        {
            var node = new UiNode("Page", new Grid { CellSize = new(PlaceWidth, ChildCard.Height) });
            foreach (var card in page)
            {
                node.Children.Add(card);
            }

            // So that all pages begin on the left.
            for (var free = page.Length; free < places && pages.Length > 1; free++)
            {
                node.Children.Add(new UiNode("Free place"));
            }

            _row.Node.Children.Add(node);
        }

        _dots.Pages = pages.Length > 1 ? pages.Length : 0;
        _arrows.Active = pages.Length > 1;
        await Loop.NextFrame(ct);
        await _snap.Initialize(_row, random: false, overrideConfig: true).WaitAsync(ct);
        ShowWaysFrom(0);
        for (var page = shown / places; page > 0; page--)
        {
            _snap.SlideNext();
        }
    }

    private void ShowWaysFrom(int page) => (_back.Interactable, _next.Interactable) = (page > 0, page < _snap.TotalPages - 1);

    private static RoundButton Arrow(Icon icon, Anchors corner, int side, Action slide)
    {
        var arrow = new RoundButton(icon.ToString(), icon, RoundButton.ArrowSize) { Tone = Tone.Sky, Sound = UiSounds.PageTurn };
        arrow.Clicked += slide;
        return arrow.PlacedAt(corner, new(side * ArrowInset, (ChildCard.Height / 2) - Bench.Top));
    }
}
