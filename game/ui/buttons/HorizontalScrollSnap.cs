using Zerin.Engine;

namespace App.UI.Scripts;

/// <summary>
/// Makes a carousel out of a row of equal cells: it comes to rest on whole pages, follows quick swipes and the mouse wheel,
/// and keeps a row of dots in step. Stands on the node of its scroll view.
/// </summary>
public sealed class HorizontalScrollSnap : Component, IPointerWheel
{
    private const int CenterLPadding = 80;
    private const int CenterRPadding = 10;
    private const float GlideShareASecond = 5;
    private const float NearEnough = 0.001f;

    private IReadOnlyList<Toggle> _pageToggles = [];
    private Grid? _grid;
    private bool _isReady;
    private bool _drag;
    private int _pageBefore;
    private bool _lerp;

    /// <summary>Somebody moves the pages.</summary>
    public event Action? OnTouch;

    /// <summary>The new page and the one before.</summary>
    public event Action<int, int>? OnPageChange;

    public required ScrollView ScrollRect { get; init; }

    /// <summary>Holds one toggle a page; null for none.</summary>
    public Node? Pagination { get; init; }

    /// <summary>Shortest way of a swipe in pixels.</summary>
    public int SwipeThreshold { get; init; } = 50;

    /// <summary>Longest time of a swipe in seconds.</summary>
    public float SwipeTime { get; init; } = 0.5f;

    /// <summary>From 0.</summary>
    public int Page { get; private set; }

    public int TotalPages => _grid?.Node.ChildCount ?? 0;

    private float PositionOfPage => TotalPages > 1 ? Page / (TotalPages - 1f) : 0;

    private float Position
    {
        get => ScrollRect.NormalisedPosition.X;
        set => ScrollRect.NormalisedPosition = ScrollRect.NormalisedPosition with { X = value };
    }

    /// <param name="random">Begins on any page.</param>
    /// <param name="overrideConfig">Leaves the grid's paddings as they are.</param>
    public async Task Initialize(Grid grid, bool random, bool overrideConfig)
    {
        _grid = grid;
        ScrollRect.Glide = 0;
        if (!overrideConfig)
        {
            var padding = MathF.Abs(MathF.Floor((((UiNode)Node).BoxSize.X - grid.CellSize.X) * 0.5f));
            var (left, right) = TotalPages > 1 ? (padding, padding) : (CenterLPadding, CenterRPadding);
            grid.Padding = grid.Padding with { Left = left, Right = right };
        }

        await Loop.NextFrame(Token);
        (Page, Position) = (0, 0);
        _pageToggles = Pagination?.GetAllBelow<Toggle>(alsoInactive: true).ToArray() ?? [];
        if (random)
        {
            ShowRandom();
        }

        UpdatePaginator(Page);
        await Loop.NextFrame(Token);
        _isReady = true;
    }

    public void SlideNext() => Slide(1);

    public void SlidePrev() => Slide(-1);

    /// <summary>Jumps to any other page.</summary>
    public void ShowRandom()
    {
        if (TotalPages <= 1)
        {
            return;
        }

        var before = Page;
        while (Page == before)
        {
            Page = Dice.Int(0, TotalPages);
        }

        _lerp = false;
        Position = PositionOfPage;
    }

    public void OnPointerWheel(PointerEvent e)
    {
        // Many small turns of a touchpad are one page, until that one has come into view.
        if (GetCurrentPage() == Page)
        {
            Slide(e.Wheel.X != 0 ? MathF.Sign(e.Wheel.X) : -MathF.Sign(e.Wheel.Y));
        }

        OnTouch?.Invoke();
    }

    protected override void OnEnable()
    {
        ScrollRect.DragBegan += BeginDrag;
        ScrollRect.Dragged += Drag;
        ScrollRect.DragEnded += EndDrag;
    }

    protected override void OnDisable()
    {
        ScrollRect.DragBegan -= BeginDrag;
        ScrollRect.Dragged -= Drag;
        ScrollRect.DragEnded -= EndDrag;
        _drag = false;
    }

    protected override void OnUpdate()
    {
        if (!_isReady || !_lerp || _drag)
        {
            return;
        }

        UpdatePaginator(GetCurrentPage());
        var rest = PositionOfPage - Position;
        _lerp = MathF.Abs(rest) >= NearEnough;
        Position = _lerp ? Position + (rest * MathF.Min(1, GlideShareASecond * Time.DeltaTime)) : PositionOfPage;
    }

    private void BeginDrag(PointerEvent e) => (_drag, _pageBefore) = (true, Page);

    private void Drag(PointerEvent e)
    {
        ChangePage(GetCurrentPage());
        UpdatePaginator(Page);
        OnTouch?.Invoke();
    }

    private void EndDrag(PointerEvent e)
    {
        var way = e.PressPosition.X - e.Position.X;

        if (MathF.Abs(way) > SwipeThreshold && Time.Now - e.MoveTime < SwipeTime)
        {
            // However wide it is: the drag may have turned a page already.
            ChangePage(Math.Clamp(_pageBefore + MathF.Sign(way), 0, Math.Max(0, TotalPages - 1)));
        }

        _drag = false;
        _lerp = true;
    }

    private void Slide(int direction)
    {
        var page = Page + Math.Sign(direction);
        if (page >= 0 && page < TotalPages)
        {
            _lerp = true;
            ChangePage(page);
        }
    }

    private void ChangePage(int page)
    {
        if (page != Page)
        {
            var before = Page;
            Page = page;
            OnPageChange?.Invoke(page, before);
        }
    }

    /// <summary>The page under the view, which may be pulled beyond the ends.</summary>
    private int GetCurrentPage() =>
        Math.Clamp((int)MathF.Round(Position * (TotalPages - 1)), 0, Math.Max(0, TotalPages - 1));

    private void UpdatePaginator(int page)
    {
        if (page >= 0 && page < _pageToggles.Count)
        {
            _pageToggles[page].IsOn = true;
        }
    }
}
