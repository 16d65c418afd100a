using System.Numerics;
using App.Activities.Frame;
using App.UI.Kit;
using App.Utilities;
using Zerin.Engine;

namespace App.TicketTown.Menu.Scripts;

/// <summary>An activity on the shelf: its picture, its price, and the stars that were won here. One cell serves many, one after another.</summary>
public sealed class GridContentView : Component
{
    private const int NoActivity = -1;
    private const float PictureCorner = 30;

    private Texture? _texture;
    private bool _showTickets;
    private string _activityType = "";
    private int _activityCid = NoActivity;
    private int _ticketCost = NoActivity;
    private int _activityVersion = NoActivity;
    private int _load;

    /// <summary>Number, kind, price and version of the activity.</summary>
    public event Action<int, string, int, int>? OnButtonClick;

    /// <summary>Its picture is there, or can't be had.</summary>
    public event Action? OnFinishedLoading;

    public required ApiUrl Addresses { get; init; }

    public required CardButton Button { get; init; }

    public required Image ThumbnailImage { get; init; }

    public required Text TicketText { get; init; }

    public required UiNode TicketDisplay { get; init; }

    /// <summary>Holds the stars.</summary>
    public required UiNode Ribbon { get; init; }

    public required StarRow EnabledStars { get; init; }

    public required KindSign Kind { get; init; }

    /// <summary>Behind the picture.</summary>
    public required Plate Ground { get; init; }

    public bool IsFinishedLoading { get; private set; }

    public int ActivityCid => _activityCid;

    /// <summary>Nothing of its last activity is left.</summary>
    public void Reset()
    {
        (OnButtonClick, OnFinishedLoading) = (null, null);
        (_activityType, _activityCid, _ticketCost, _activityVersion) = ("", NoActivity, NoActivity, NoActivity);
        _load++;
        IsFinishedLoading = false;
        DropPicture();
        Ribbon.Active = TicketDisplay.Active = false;
        EnabledStars.Won = 0;
    }

    public void ShowTickets(bool visible) => TicketDisplay.Active = _showTickets = visible;

    /// <summary>Even for no stars: it was played here.</summary>
    public void ShowStarsEarned(int starsEarned)
    {
        Ribbon.Active = true;
        EnabledStars.Won = starsEarned;
    }

    public void UpdateActivity(string path, int cid, string activityType, int ticketCost, int version)
    {
        (_activityCid, _activityType, _ticketCost, _activityVersion) = (cid, activityType, ticketCost, version);
        TicketDisplay.Active = false;
        Ground.Fill = Palette.Tints[cid % Palette.Tints.Count];
        Loop.Forget(LoadPicture(Addresses.GetCdnUrl(path)));
    }

    public void OnClick()
    {
        if (_activityCid != NoActivity)
        {
            OnButtonClick?.Invoke(_activityCid, _activityType, _ticketCost, _activityVersion);
        }
    }

    protected override void OnStart() => Button.Clicked += OnClick;

    protected override void OnDestroy()
    {
        Button.Clicked -= OnClick;
        DropPicture();
    }

    /// <summary>A picture that comes when the cell shows something else already is let go.</summary>
    private async Task LoadPicture(string url)
    {
        var load = ++_load;
        IsFinishedLoading = false;
        var texture = await DownloadUtilities.DownloadTexture2d(url, retry: false);
        if (!IsAlive || load != _load)
        {
            texture?.Dispose();
            return;
        }

        DropPicture();
        if (texture is not null)
        {
            (_texture, ThumbnailImage.Sprite) = (texture, Cut(texture, ((UiNode)ThumbnailImage.Node).BoxSize));
            ThumbnailImage.FadeTo(1, Motion.DimSeconds);
            TicketDisplay.Active = _showTickets;
        }
        else
        {
            Log.Warning($"Null image from {url}");
        }

        IsFinishedLoading = true;
        OnFinishedLoading?.Invoke();
    }

    /// <summary>Round corners are cut once, not in every picture of a shelf that moves.</summary>
    private static Sprite Cut(Texture texture, Vector2 size) => Sprite.Draw(size.X, size.Y, pen =>
    {
        var box = new Rect(0, 0, size.X, size.Y);
        using var _ = pen.Inside(Outline.Box(box, PictureCorner));
        pen.Sprite(Sprite.Create(texture), box);
    });

    private void DropPicture()
    {
        Tween.Kill(ThumbnailImage);
        ThumbnailImage.Alpha = 0;
        ThumbnailImage.Sprite = null;
        _texture?.Dispose();
        _texture = null;
    }
}
