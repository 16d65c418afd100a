using App.Services.Content;
using Zerin.AssetManagement;
using Zerin.Engine;

namespace App.ZivOzaz.Scripts.Engine;

/// <summary>The pictures of the park. What can't be loaded is simply not there.</summary>
public sealed class ZivOzazSpriteReferences
{
    private static readonly string[] Addresses =
    [
        "zivozaz_face_green", "zivozaz_face_yellow", "zivozaz_face_red", "zivozaz_food_icon", "zivozaz_water_icon", "zivozaz_wash_icon",
        "zivozaz_play_icon", "zivozaz_heart_empty", "zivozaz_heart_full", "zivozaz_ticket_icon", "zivozaz_adoption_icon", "zivozaz_bg",
    ];

    private readonly LoadedAssets _sprites = new();

    public Sprite? GreenFaceSprite => Find("zivozaz_face_green");

    public Sprite? YellowFaceSprite => Find("zivozaz_face_yellow");

    public Sprite? RedFaceSprite => Find("zivozaz_face_red");

    public Sprite? FoodIconSprite => Find("zivozaz_food_icon");

    public Sprite? DrinkIconSprite => Find("zivozaz_water_icon");

    public Sprite? WashIconSprite => Find("zivozaz_wash_icon");

    public Sprite? PlayIconSprite => Find("zivozaz_play_icon");

    public Sprite? EmptyHeartSprite => Find("zivozaz_heart_empty");

    public Sprite? FullHeartSprite => Find("zivozaz_heart_full");

    public Sprite? TicketIconSprite => Find("zivozaz_ticket_icon");

    public Sprite? AdoptionCenterSprite => Find("zivozaz_adoption_icon");

    public Sprite? BackgroundSprite => Find("zivozaz_bg");

    public async Task LoadAssets()
    {
        foreach (var address in Addresses)
        {
            await _sprites.Load<Sprite>(address, CancellationToken.None);
        }
    }

    public async Task<AssetHandle<T>> TryGetAddressableByAddress<T>(string address, Action<Exception>? onFailure = null) where T : class
    {
        try
        {
            return await AddressableHelpers.GetAssetByAddress<T>(address);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            onFailure?.Invoke(e);
            return default;
        }
    }

    public void UnloadAssets() => _sprites.Release();

    private Sprite? Find(string address) => _sprites.Get<Sprite>(address);
}
