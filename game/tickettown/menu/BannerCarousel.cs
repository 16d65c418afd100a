using App.UI.Kit;
using App.UI.Scripts;
using App.Utilities;
using Zerin.Engine;

namespace App.TicketTown.Menu.Scripts;

/// <summary>Banners beside each other, one in view at a time. They turn by themselves until the child does it.</summary>
public sealed class BannerCarousel : Component
{
    private readonly List<Banner> _banners = [];
    private readonly List<Texture> _pictures = [];
    private float _timer;
    private bool _cyclingRight;
    private bool _initialized;

    public event Action<string, bool>? CategoryBannerHandler;

    public event Action<int>? ActivityBannerHandler;

    public bool CycleBannersByItself { get; init; } = true;

    public float SecondsToCycle { get; init; } = 6;

    /// <summary>Begins on any page.</summary>
    public bool Random { get; init; }

    /// <summary>Gives way at the ends instead of stopping there.</summary>
    public bool Elastic { get; init; } = true;

    public required ApiUrl Addresses { get; init; }

    public required Grid BannerGrid { get; init; }

    public required NodeTemplate BannerPrefab { get; init; }

    public required PageDots Pagination { get; init; }

    public required HorizontalScrollSnap HorizontalScrollSnap { get; init; }

    public int BannerCount => _banners.Count;

    public void ClearAllBanners()
    {
        _banners.Clear();
        foreach (var banner in BannerGrid.Node.Children.ToArray())
        {
            banner.DestroyNow();
        }

        DropPictures();
    }

    public void AddBanner(Banner banner)
    {
        _banners.Add(banner);
        var node = BannerPrefab.Instantiate(BannerGrid.Node);
        var button = node.Need<Button>();
        button.Interactable = banner.Function.Length > 0;
        button.Clicked += () => Answer(banner);
        Loop.Forget(LoadPicture(node.Need<Image>(), Addresses.GetCdnUrl(banner.ImageUrl)));
    }

    /// <summary>Call it when all banners were added.</summary>
    public async Task FinalizeBanners()
    {
        Pagination.Pages = BannerCount > 1 ? BannerCount : 0;
        await Loop.NextFrame(Token);
        HorizontalScrollSnap.OnTouch -= OnBannerDrag;
        HorizontalScrollSnap.OnTouch += OnBannerDrag;
        HorizontalScrollSnap.ScrollRect.IsElastic = Elastic;
        await HorizontalScrollSnap.Initialize(BannerGrid, Random, overrideConfig: true);
        _initialized = true;
    }

    public void OnBannerDrag() => _timer = 0;

    /// <summary>Turns to the next page, to the end and back.</summary>
    public void CycleBanners()
    {
        if (_cyclingRight)
        {
            HorizontalScrollSnap.SlideNext();
            _cyclingRight = HorizontalScrollSnap.Page + 1 != HorizontalScrollSnap.TotalPages;
        }
        else
        {
            HorizontalScrollSnap.SlidePrev();
            _cyclingRight = HorizontalScrollSnap.Page == 0;
        }
    }

    protected override void OnUpdate()
    {
        if (CycleBannersByItself && _initialized && (_timer += Time.DeltaTime) >= SecondsToCycle)
        {
            CycleBanners();
            _timer = 0;
        }
    }

    protected override void OnDestroy()
    {
        HorizontalScrollSnap.OnTouch -= OnBannerDrag;
        DropPictures();
    }

    private void Answer(Banner banner)
    {
        if (banner.Function == "ACTIVITY")
        {
            ActivityBannerHandler?.Invoke(banner.Cid);
        }
        else if (banner.Function == "CATEGORY_PAGE")
        {
            CategoryBannerHandler?.Invoke(banner.Label, true);
        }
    }

    private async Task LoadPicture(Image image, string url)
    {
        var texture = await DownloadUtilities.DownloadTexture2d(url);
        if (texture is null)
        {
            Log.Error($"Image not able to be downloaded from {url}");
        }
        else if (!IsAlive || !image.Node.IsAlive)
        {
            texture.Dispose();
        }
        else
        {
            _pictures.Add(texture);
            image.Texture = texture;
        }
    }

    private void DropPictures()
    {
        _pictures.ForEach(static picture => picture.Dispose());
        _pictures.Clear();
    }
}
