using System.Numerics;
using App.UI.Kit;
using App.UI.Scripts;
using App.Utilities;
using Zerin.Engine;

namespace App.Announcements.Scripts;

/// <summary>A row of banners, one in view at a time. The child swipes through them, or they turn by themselves.</summary>
public sealed class AnnouncementCarousel : Component
{
    private readonly List<AnnouncementView> _announcements = [];
    private float _timer;
    private bool _cyclingRight;
    private bool _initialized;

    public event AnnouncementViewAction? OnAnnouncementClose;
    public event AnnouncementViewAction? OnAnnouncementChange;
    public event AnnouncementViewAction? OnAnnouncementSelect;
    public event AnnouncementViewAction? OnInitializationComplete;

    /// <summary>Turns the pages until the child has chosen one.</summary>
    public bool CycleBannersByItself { get; set; }

    public float SecondsToCycle { get; init; } = 6;

    /// <summary>Begins on any page but the first.</summary>
    public bool Random { get; init; }

    /// <summary>Gives way at the ends instead of stopping there.</summary>
    public bool Elastic { get; init; } = true;

    public required Grid AnnouncementGrid { get; init; }

    public required NodeTemplate AnnouncementViewBlueprint { get; init; }

    public required PageDots Pagination { get; init; }

    public required HorizontalScrollSnap HorizontalScrollSnap { get; init; }

    public required Button DismissableBackground { get; init; }

    public int AnnouncementCount => _announcements.Count;

    /// <summary>Makes a page. False when something of it can't be had; it is left out then.</summary>
    public async Task<bool> AddAnnouncement(AnnouncementData data)
    {
        var view = AnnouncementViewBlueprint.Instantiate<AnnouncementView>(AnnouncementGrid.Node);
        view.Initialize(data);
        view.CloseButton.Clicked += Close;
        view.GoButton.Clicked += data.HasRoute ? Select : Close;
        view.ImageButton.Clicked += Select;

        _announcements.Add(view);
        var (audio, background) = (view.FetchAudio(), view.FetchBackground());
        await Task.WhenAll(audio, background);
        if (await audio && await background)
        {
            return true;
        }

        WarnUnless(await audio, "audio", data);
        WarnUnless(await background, "background", data);
        _announcements.Remove(view);
        return false;
    }

    /// <summary>Call it when all pages were added.</summary>
    public async Task FinalizeAnnouncements()
    {
        CleanupMissingAnnouncements();
        if (AnnouncementCount > 1)
        {
            Pagination.Pages = AnnouncementCount;
            await Loop.NextFrame(Token);
            await HorizontalScrollSnap.Initialize(AnnouncementGrid, Random, overrideConfig: true).WaitAsync(Token);
            HorizontalScrollSnap.ScrollRect.IsElastic = Elastic;
        }

        await Loop.NextFrame(Token);
        _initialized = true;
        ShowCloseButtonOf(HorizontalScrollSnap.Page);
        OnInitializationComplete?.Invoke(this, GetArgs(HorizontalScrollSnap.Page, -1));
    }

    /// <summary>Makes the pages as large as the view allows, with just one of them in view.</summary>
    public void ConfigureCarouselSize()
    {
        var room = ((UiNode)AnnouncementGrid.Node).Parent is UiNode view ? view.BoxSize : new(Screen.Width, Screen.Height);
        var (across, down) = (room.X / AnnouncementGrid.CellSize.X, room.Y / AnnouncementGrid.CellSize.Y);
        var scale = MathF.Abs(1 - down) < MathF.Abs(1 - across) ? down : across;

        // In a narrow window the sides would be cut off.
        AnnouncementGrid.CellSize *= MathF.Min(scale, across);
        var side = MathF.Ceiling((room.X - AnnouncementGrid.CellSize.X) / 2);
        AnnouncementGrid.Padding = AnnouncementGrid.Padding with { Left = side, Right = side };
        AnnouncementGrid.Spacing = AnnouncementGrid.Spacing with { X = side };
        Pagination.At += new Vector2(0, (room.Y - AnnouncementGrid.CellSize.Y) / 2);
    }

    public void ClearAllAnnouncements()
    {
        _announcements.Clear();
        CleanupMissingAnnouncements();
        Pagination.Pages = 0;
    }

    public void CleanupMissingAnnouncements()
    {
        foreach (var page in AnnouncementGrid.Node.Children.Where(page => _announcements.TrueForAll(view => view.Node != page)).ToArray())
        {
            page.DestroyNow();
        }
    }

    /// <summary>Turns to the next page, back and forth.</summary>
    public void CycleBanners()
    {
        if (_cyclingRight)
        {
            HorizontalScrollSnap.SlideNext();
            _cyclingRight = HorizontalScrollSnap.Page < AnnouncementCount - 1;
        }
        else
        {
            HorizontalScrollSnap.SlidePrev();
            _cyclingRight = HorizontalScrollSnap.Page == 0;
        }
    }

    public void OnPageChange(int curPage, int prevPage)
    {
        ShowCloseButtonOf(curPage);
        OnAnnouncementChange?.Invoke(this, GetArgs(curPage, prevPage));
    }

    /// <param name="prevPage">The page that was left; -1 for none.</param>
    public AnnouncementViewActionArgs GetArgs(int curPage, int prevPage) =>
        new(_announcements[curPage], prevPage == -1 ? null : _announcements[prevPage]);

    public void OnBannerDrag() => _timer = 0;

    /// <summary>Small children tap twice: only the first one counts.</summary>
    public void Close()
    {
        Tell(OnAnnouncementClose);
        _initialized = false;
    }

    public void Select()
    {
        CycleBannersByItself = false;
        Tell(OnAnnouncementSelect);
    }

    protected override void OnEnable()
    {
        HorizontalScrollSnap.OnPageChange += OnPageChange;
        HorizontalScrollSnap.OnTouch += OnBannerDrag;
        DismissableBackground.Clicked += Close;
    }

    protected override void OnStart() => ConfigureCarouselSize();

    protected override void OnUpdate()
    {
        if (!CycleBannersByItself || !_initialized)
        {
            return;
        }

        _timer += Time.DeltaTime;
        if (_timer >= SecondsToCycle)
        {
            CycleBanners();
            _timer = 0;
        }
    }

    protected override void OnDisable()
    {
        HorizontalScrollSnap.OnPageChange -= OnPageChange;
        HorizontalScrollSnap.OnTouch -= OnBannerDrag;
        DismissableBackground.Clicked -= Close;
    }

    private static void WarnUnless(bool isThere, string what, AnnouncementData data)
    {
        if (!isThere)
        {
            DebugHelpers.Warning($"Failed to retrieve associated {what} for {data.Id}");
        }
    }

    // Until the pages are there, there is nothing to close or choose.
    private void Tell(AnnouncementViewAction? listeners)
    {
        if (_initialized)
        {
            listeners?.Invoke(this, GetArgs(HorizontalScrollSnap.Page, -1));
        }
    }

    private void ShowCloseButtonOf(int page)
    {
        for (var i = 0; i < _announcements.Count; i++)
        {
            if (i == page)
            {
                _announcements[i].MarkActive();
            }
            else
            {
                _announcements[i].MarkInactive();
            }
        }
    }
}
