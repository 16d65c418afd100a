using App.AdventureBook.Scripts.Core;
using App.UI.Kit;
using Zerin.Engine;

namespace App.AdventureBook.Scripts.UI;

/// <summary>The world of the unit over its pages. Where there is no picture of it, the pages are higher.</summary>
public sealed class AdventureBookBanner : Component
{
    private AdventureBookDataModel? _model;
    private AssetHandle<Sprite> _picture;
    private int _unit;

    public required Image BannerImage { get; init; }

    public void Init(AdventureBookDataModel model)
    {
        _model = model;
        _model.OnUnitUpdate += UpdateBanner;
        BannerImage.Alpha = 0;
    }

    protected override void OnDestroy()
    {
        _model?.OnUnitUpdate -= UpdateBanner;
        _picture.Release();
    }

    private void UpdateBanner(int unit) => Loop.Forget(Load(unit));

    private async Task Load(int unit)
    {
        _unit = unit;
        var picture = Assets.Load<Sprite>($"adventure_book_unit_image_{unit}");
        var sprite = await picture;
        if (!IsAlive || unit != _unit)
        {
            picture.Release();
            return;
        }

        _picture.Release();
        _picture = picture;
        BannerImage.Sprite = sprite;
        BannerImage.FadeTo(sprite is null ? 0 : 1, Motion.DimSeconds);
    }
}
