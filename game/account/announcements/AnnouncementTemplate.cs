using System.Numerics;
using App.Announcements.Scripts;
using App.AnnouncementWebview.Scripts;
using App.Audio;
using App.Loading;
using App.UI.Kit;
using App.UI.ParentGate;
using App.UI.Scripts;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.Account.Announcements;

/// <summary>The look of the banners: large cards before the dimmed path.</summary>
public static class AnnouncementTemplate
{
    public const string Address = "announcement_carousel";

    private const float Frame = 16;
    private const float RoomAround = 66;
    private const float RoomBelow = 106;
    private const float PressDepth = 14;

    private static readonly Vector2 CardSize = new(1440 + (2 * Frame), 810 + (2 * Frame));
    private static readonly Vector2 PageSize = CardSize + new Vector2(2 * RoomAround);

    public static Node Build()
    {
        var backdrop = new Backdrop();
        var grid = new Grid { CellSize = PageSize, FitsWidth = true };
        var row = new UiNode("Pages", grid) { Anchors = Anchors.LeftEdge, Pivot = new(0, 0.5f) };
        var scroll = new ScrollView { Content = row, Horizontal = true, Vertical = false };
        var dots = new PageDots("Dots") { Anchors = Anchors.Bottom, At = new(0, 52) };
        var snap = new HorizontalScrollSnap { ScrollRect = scroll, Pagination = dots };
        var carousel = new AnnouncementCarousel
        {
            AnnouncementGrid = grid,
            AnnouncementViewBlueprint = new NodeTemplate("Announcement", BuildPage),
            Pagination = dots,
            HorizontalScrollSnap = snap,
            DismissableBackground = backdrop.Button,
            CycleBannersByItself = true,
        };
        var again = HearAgainButton.Make();
        var front = new UiNode("Front", new CanvasGroup { Alpha = 0 })
        {
            Anchors = Anchors.Fill,
            Children = { new UiNode("View", scroll, snap, carousel) { Children = { row } }.Inset(0, 0, 0, RoomBelow), dots, again },
        };
        var loadingScreen = GlobalContext.Need<ILoadingScreen>();
        var action = new AnnouncementWebviewAction { LoadingScreen = loadingScreen };
        return new UiNode("Announcements", new Canvas { SortingLayer = Layers.Popup }, action, new AnnouncementViewController
        {
            Navigator = GlobalContext.Need<Navigator>(),
            LoadingScreen = loadingScreen,
            AudioPlayer = GlobalContext.Need<IAudioPlayer>(),
            Carousel = carousel,
            Front = front,
            Again = again,
            Backdrop = backdrop,
            ParentGateBlueprint = ParentGateOpener.Address,
        })
        {
            Children = { backdrop, front },
        };
    }

    private static UiNode BuildPage()
    {
        var picture = new Image { CornerRadius = Corner.Popup - Frame };
        var button = new Button();
        var go = new RoundButton("Go", diameter: RoundButton.MainSize) { Tone = Tone.Go }.With(new TapMe());
        var close = new RoundButton("Close", Icon.Close, RoundButton.CloseSize) { Sound = "" }.PlacedAt(Anchors.TopRight, new(-22, -22));
        var goPlace = new UiNode("Way on") { Anchors = Anchors.Bottom, Pivot = new(0.5f, 0.5f), At = new(0, 40), Size = go.Size, Children = { go } };
        var card = new UiNode("Card", new Plate { Radius = Corner.Popup, Shadow = Shadow.Popup }, button)
        {
            Children = { new UiNode("Picture", picture).Inset(Frame, Frame, Frame, Frame), goPlace, close },
        };
        card.Inset(RoomAround, RoomAround, RoomAround, RoomAround);
        card.Add(new PressFeel { Control = button, Body = goPlace, Face = card, LipHeight = PressDepth });
        return new UiNode("Announcement", new AnnouncementView { ImageButton = button, GoButton = go, CloseButton = close.Button, Picture = picture })
        {
            Children = { card },
        };
    }
}
