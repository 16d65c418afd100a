using App.UI.Kit;
using App.Utilities;
using Zerin.Engine;

namespace App.TicketTown.Menu.Scripts;

/// <summary>Chooses what the shelf shows; a second tap shows everything again.</summary>
public sealed class CategoryButtonView : Component
{
    private static readonly Tone ActiveButton = Tone.Sun;
    private static readonly Tone InactiveButton = Tone.Quiet;

    private Texture? _texture;
    private bool _isActive;
    private int _load;

    /// <summary>The category, and whether it is chosen now.</summary>
    public event Action<string, bool>? CategoryButtonClicked;

    public required ApiUrl Addresses { get; init; }

    public required CardButton Button { get; init; }

    public required Image CategoryImage { get; init; }

    public string? Category { get; set; }

    public void Reset()
    {
        (Category, CategoryButtonClicked, _isActive) = (null, null, false);
        _load++;
    }

    public void SetButtonActive(bool active)
    {
        _isActive = active;
        Button.Tone = active ? ActiveButton : InactiveButton;
    }

    public void UpdateThumbnail(string path) => Loop.Forget(LoadPicture(Addresses.GetCdnUrl(path)));

    protected override void OnStart() => Button.Clicked += OnButtonClicked;

    protected override void OnDestroy()
    {
        Button.Clicked -= OnButtonClicked;
        CategoryImage.Texture = null;
        _texture?.Dispose();
    }

    private void OnButtonClicked()
    {
        SetButtonActive(!_isActive);
        CategoryButtonClicked?.Invoke(Category ?? "", _isActive);
    }

    private async Task LoadPicture(string url)
    {
        var load = ++_load;
        var texture = await DownloadUtilities.DownloadTexture2d(url, retry: false);
        if (texture is null)
        {
            Log.Warning($"Image downloaded from {url} is null");
            return;
        }

        if (!IsAlive || load != _load)
        {
            texture.Dispose();
            return;
        }

        CategoryImage.Texture = texture;
        _texture?.Dispose();
        _texture = texture;
    }
}
