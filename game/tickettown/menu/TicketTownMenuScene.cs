using System.Numerics;
using App.Account;
using App.Activities.Frame;
using App.Audio;
using App.Core.Startup;
using App.ErrorHandler.Scripts.Interface;
using App.Loading;
using App.TicketTown.Map.Scripts;
using App.UI.Audio;
using App.UI.Kit;
using App.UI.Scripts;
using App.Utilities;
using Kivo.Analytics;
using Kivo.Api;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.Navigation.Items;
using Zerin.State;

[assembly: Scenes<App.TicketTown.Menu.Scripts.TicketTownMenuScene>]

namespace App.TicketTown.Menu.Scripts;

/// <summary>The inside of a house: its friend on the left, and a shelf full of games.</summary>
public sealed class TicketTownMenuScene : IScenes
{
    public const string Name = "TicketTownMenu";

    private const float EdgeGap = 36;
    private const float SideWidth = 250;
    private const float Gap = 24;

    // Two rows and the arrows just fit.
    private const float Foot = 8;
    private const float Rim = 12;
    private const float PictureRim = 34;
    private const float KindSize = 88;
    private const float CategorySize = 132;
    private const float HostHeight = 254;
    private const float BannerHeight = 250;

    private static readonly Vector2 CellSize = new(330, 330);
    private static readonly Vector2 PopupSize = new(860, 700);

    public static void Register() => Samples.RegisterPage(Name, Build, static navigator =>
        navigator.Push(new SceneNavigationItem(Name), new TicketTownArgs("puzzle_house", null)));

    private static IEnumerable<Node> Build()
    {
        var services = GlobalContext.Context;
        var (navigator, addresses) = (services.Need<Navigator>(), services.Need<ApiUrl>());
        var area = navigator.TopItem.Args is TicketTownArgs args ? args.Area : "";
        var colors = TicketTownColorsScriptable.Of(area);
        var (shelf, grid, scroll) = MakeShelf();
        var (bannerPanel, carousel) = MakeBanners(addresses);
        var arrows = new PageArrows(colors);
        scroll.Content.Children.Add(bannerPanel);
        scroll.Content.Children.Add(grid.Node);
        scroll.Content.Children.Add(arrows);
        var back = new RoundButton("Back", Icon.Back) { Anchors = Anchors.TopLeft, At = new(EdgeGap, -EdgeGap / 2), Sound = UiSounds.Back };
        var tickets = new TicketCounter { Anchors = Anchors.TopRight, At = new(-EdgeGap, -EdgeGap / 2 - 10) };
        var name = new NamePill("House", 420);
        var column = new Column { Spacing = 16, FitsHeight = true, Padding = new(0, 20, 0, 20) };
        var categories = new UiNode("Categories", new Plate { Radius = Corner.Card, Fill = colors.CategoryBgColor }, column)
        {
            Anchors = Anchors.TopLeft,
            At = new(EdgeGap + ((SideWidth - CategorySize - 40) / 2), -HouseWall.AwningHeight - Gap),
            Size = new(CategorySize + 40, 0),
            Active = false,
        };
        var popup = MakePopup(services);
        var figure = new CharacterFigure { Who = House.All.FirstOrDefault(house => house.Area == area)?.Host ?? Speakers.Kivo, Animation = "idle", JumpsWhenTapped = true };
        var host = new HouseHost { Figure = figure };
        return
        [
            new Node("Camera", new Camera()),
            new UiNode("Wall", new Canvas { SortingLayer = Layers.Background }, new Image { Sprite = colors.BgImage(), TakesPointer = false }),
            new UiNode("Screen", new Canvas())
            {
                Children =
                {
                    shelf,
                    categories,
                    new UiNode("Host", figure, host) { Anchors = Anchors.BottomLeft, At = new(EdgeGap, 24), Size = new(SideWidth, HostHeight) },
                    back,
                    name.PlacedAt(Anchors.Top, new(0, -74)),
                    tickets,
                },
            },
            popup.Popup,
            new Node("Game", popup, new TicketTownMenu
            {
                Api = services.Need<IApi>(),
                Account = services.Need<AccountModel>(),
                Navigator = navigator,
                LoadingScreen = services.Need<ILoadingScreen>(),
                AudioPlayer = services.Need<IAudioPlayer>(),
                ErrorHandler = services.Need<IErrorHandlerService>(),
                AnalyticService = services.Need<AnalyticService>(),
                Kinds = new KindIcons(services.Need<IApi>(), addresses),
                Bgm = "town_music",
                GridCanvas = shelf,
                ContentPrefab = new("Activity", () => MakeCell(addresses)),
                EmptyContentPrefab = new("Empty", static () => new UiNode("Empty", new Plate { Radius = Corner.Tile, Fill = Colour.White.WithAlpha(0.35f), TakesPointer = false })),
                CategoryPrefab = new("Category", () => MakeCategory(addresses)),
                TicketCounter = tickets,
                HouseName = name,
                GridLayoutGroup = grid,
                Scroll = scroll,
                Arrows = arrows,
                CategoryLayoutGroup = categories,
                BannerCarousel = carousel,
                BannerPanel = bannerPanel,
                BackNavigationButton = back,
                Popup = popup,
                Host = host,
            }),
        ];
    }

    private static (UiNode Shelf, Grid Grid, ScrollView Scroll) MakeShelf()
    {
        var grid = new Grid { CellSize = CellSize, Spacing = new(Gap, Gap), FitsHeight = true, Align = Anchors.Top };
        var width = Screen.Width - SideWidth - (2 * EdgeGap) - Gap;
        _ = new UiNode("Grid", grid) { Size = new(width, 0) };
        var column = new Column { Spacing = Gap, FitsHeight = true, Align = Anchors.Top, Padding = new(0, Gap, 0, Foot) };
        var content = new UiNode("Content", column) { Anchors = Anchors.TopEdge, Pivot = new(0.5f, 1) };
        var scroll = new ScrollView { Content = content };
        var shelf = new UiNode("Shelf", scroll) { Children = { new UiNode("View", new Clip(), new Image()) { Anchors = Anchors.Fill, Children = { content } } } };
        shelf.Inset(EdgeGap + SideWidth + Gap, HouseWall.AwningHeight, EdgeGap, 0);
        return (shelf, grid, scroll);
    }

    private static UiNode MakeCell(ApiUrl addresses)
    {
        var picture = new Image { TakesPointer = false };
        var price = new Text("Price", TypeSize.TicketsOnCard) { Size = new(44, 60) };
        var stars = new StarRow("Stars", starSize: 50);
        var kind = new KindSign(KindSize);
        var ground = new Plate { Radius = Corner.Tile - Rim, TakesPointer = false };
        var ticketPlate = new Plate { Radius = Plate.Pill, Fill = Palette.Paper, Shadow = Shadow.Card, TakesPointer = false };
        var tickets = new UiNode("Tickets", ticketPlate, new Row { Padding = new(16, 0, 16, 0), Spacing = 4, FitsWidth = true })
        {
            Anchors = Anchors.BottomRight,
            At = new(-8, 8),
            Size = new(0, 72),
            Children = { new UiNode("Ticket", new TicketDrawing()) { Size = new(68, 50), Angle = 8 }, price },
        };
        var ribbonPlate = new Plate { Radius = Plate.Pill, Fill = Colour.White.WithAlpha(0.85f), TakesPointer = false };
        var ribbon = new UiNode("Ribbon", ribbonPlate, new Row { Padding = new(14, 0, 14, 0), FitsWidth = true })
        {
            Anchors = Anchors.TopRight,
            At = new(-4, -4),
            Size = new(0, 62),
            Children = { stars },
        };
        var card = new CardButton("Activity", CellSize);
        card.Face.Children.Add(new UiNode("Ground", ground).Inset(Rim, Rim, Rim, Rim));
        card.Face.Children.Add(new UiNode("Picture", picture).Inset(PictureRim, PictureRim, PictureRim, PictureRim));
        card.Face.Children.Add(kind);
        card.Face.Children.Add(ribbon);
        card.Face.Children.Add(tickets);
        card.Add(new GridContentView
        {
            Addresses = addresses,
            Button = card,
            ThumbnailImage = picture,
            TicketText = price,
            TicketDisplay = tickets,
            Ribbon = ribbon,
            EnabledStars = stars,
            Kind = kind,
            Ground = ground,
        });
        return card;
    }

    private static UiNode MakeCategory(ApiUrl addresses)
    {
        var picture = new Image { TakesPointer = false };
        var button = new CardButton("Category", new(CategorySize));
        button.Face.Children.Add(new UiNode("Picture", picture) { Size = new(CategorySize * 0.62f) });
        button.Add(new CategoryButtonView { Addresses = addresses, Button = button, CategoryImage = picture });
        return button;
    }

    private static (UiNode Panel, BannerCarousel Carousel) MakeBanners(ApiUrl addresses)
    {
        var width = Screen.Width - SideWidth - (2 * EdgeGap) - Gap;
        var grid = new Grid { CellSize = new(width, BannerHeight), FitsWidth = true };
        var row = new UiNode("Pages", grid) { Anchors = Anchors.LeftEdge, Pivot = new(0, 0.5f) };
        var scroll = new ScrollView { Content = row, Horizontal = true, Vertical = false };
        var dots = new PageDots("Dots") { Anchors = Anchors.Bottom, At = new(0, 14) };
        var snap = new HorizontalScrollSnap { ScrollRect = scroll, Pagination = dots };
        var carousel = new BannerCarousel
        {
            Addresses = addresses,
            BannerGrid = grid,
            BannerPrefab = new("Banner", static () => new UiNode("Banner", new Image { CornerRadius = Corner.Card }, new Button())),
            Pagination = dots,
            HorizontalScrollSnap = snap,
        };
        var banners = new UiNode("Banners", new Clip { Radius = Corner.Card }, new Image(), scroll, snap, carousel)
        {
            Size = new(width, BannerHeight),
            Active = false,
            Children = { row, dots },
        };
        return (banners, carousel);
    }

    private static PopupController MakePopup(Context services)
    {
        var popup = new Popup("More tickets", PopupSize) { Active = false, CloseButton = new RoundButton("Close", Icon.Close, RoundButton.CloseSize) { Sound = "" } };
        var go = new RoundButton("To the path", Icon.Play, RoundButton.MainSize) { Tone = Tone.Go };
        popup.Panel.Children.Add(new Text("Title", TypeSize.PanelTitle) { Key = "town_more_tickets", Size = new(PopupSize.X - 140, 150), Anchors = Anchors.Top, At = new(0, -44) });
        popup.Panel.Children.Add(new UiNode("Hero", new CharacterFigure { Animation = "think" }) { Size = new(300, 330), At = new(-150, -10) });
        popup.Panel.Children.Add(new UiNode("Ticket", new TicketDrawing()) { Size = new(230, 168), Angle = 12, At = new(150, 20) });
        popup.Panel.Children.Add(go.PlacedAt(Anchors.Bottom, new(0, -10)).With(new TapMe()));
        return new PopupController
        {
            Navigator = services.Need<Navigator>(),
            LoadingScreen = services.Need<ILoadingScreen>(),
            AudioPlayer = services.Need<IAudioPlayer>(),
            Popup = popup,
            NavigationButton = go,
        };
    }
}
