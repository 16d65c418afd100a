using App.Account.Children;
using App.Audio;
using App.Loading;
using App.UI.Kit;
using App.UI.Scripts;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

namespace App.Account.Hud;

/// <summary>The look of what lies over the child's maps. Its <see cref="GameplayUI"/> stands on the root.</summary>
public static class GameplayHud
{
    private const float BarHeight = 176;
    private const float EdgeGap = 36;
    private const float AvatarSize = 104;

    // For the child's picture, the tickets and the buttons.
    private const float RoomBesideName = 984;
    private const float RoomOfLevel = 170;

    /// <param name="onChild">Answers a tap on the child's name.</param>
    /// <param name="left">Where the bar begins, for pages with a button before it.</param>
    public static UiNode Build(Action onChild, float left = EdgeGap)
    {
        var (navigator, loadingScreen, audioPlayer) = (GlobalContext.Need<Navigator>(), GlobalContext.Need<ILoadingScreen>(), GlobalContext.Need<IAudioPlayer>());
        var picture = new Portrait("Picture", AvatarSize);
        var name = new Text("Name", TypeSize.ChildName) { Align = TextAlign.Left };
        var (levelWord, level, lesson) = (Small("Level word"), Small("Level"), Small("Lesson"));
        levelWord.Key = "hud_level";
        var tickets = new TicketCounter();
        tickets.Add(new SaysWhenTapped { Line = "voice_your_tickets" });
        var book = new RoundButton("Adventure book") { Picture = "emoji_open-book" };
        var town = new RoundButton("Ticket town") { Picture = "emoji_circus-tent" };
        var menu = new RoundButton("Menu", Icon.Menu);
        var news = Badge.News().PlacedAt(Anchors.TopRight, new(-14, -14));
        book.Children.Add(news);

        var group = new CanvasGroup();
        var child = new Button();
        child.Clicked += onChild;
        var bar = new UiNode("Bar")
        {
            Anchors = Anchors.TopEdge,
            Size = new(0, BarHeight),
            Children =
            {
                new UiNode("Child", new Plate { Radius = Plate.Pill, Shadow = Shadow.Button }, new Row { Padding = new(8, 0, 48, 0), Spacing = 20, FitsWidth = true }, child)
                {
                    Anchors = Anchors.TopLeft,
                    At = new(left, -EdgeGap),
                    Size = new(0, 120),
                    Children =
                    {
                        picture,
                        new UiNode("Texts", new Column { FitsWidth = true, Align = Anchors.Left })
                        {
                            Size = new(0, 120),
                            Children =
                            {
                                name,
                                new UiNode("Place", new Row { Spacing = 10, FitsWidth = true }) { Size = new(0, 40), Children = { levelWord, level, lesson } },
                            },
                        },
                    },
                },
                new UiNode("Buttons", new Row { Spacing = 20, FitsWidth = true })
                {
                    Anchors = Anchors.TopRight,
                    At = new(-EdgeGap, -EdgeGap),
                    Size = new(0, 120),
                    Children = { tickets, book, town, menu },
                },
            },
        };
        (name.Label.FitsWidth, name.Label.Wraps, name.Label.MaxWidth) = (true, false, Screen.Width - RoomBesideName);
        (lesson.Label.Wraps, lesson.Label.MaxWidth) = (false, name.Label.MaxWidth - RoomOfLevel);
        name.Size = new(0, 54);
        return new UiNode("Gameplay UI", new Canvas { SortingLayer = Layers.Hud }, group, new GameplayUI
        {
            CanvasGroup = group,
            ActionBar = bar.Add(new ShowHideNavBar { Actionbar = bar }),
            Settings = menu.Add(new PopAndShrinkButtonUI()),
            TicketReadout = tickets.Add(new TicketReadout
            {
                Navigator = navigator,
                LoadingScreen = loadingScreen,
                AudioPlayer = audioPlayer,
                NameLabel = name.Label,
                Picture = picture,
                TicketLabel = tickets.Number,
                TicketIcon = tickets.Ticket,
                TicketTownButton = town.Button,
            }),
            LessonReadout = bar.Add(new LessonReadout
            {
                Navigator = navigator,
                LoadingScreen = loadingScreen,
                AudioPlayer = audioPlayer,
                StaticLevelText = levelWord.Label,
                DynamicLevelText = level.Label,
                LessonText = lesson.Label,
                AdventureBookButton = book.Button,
                NewContentIcon = news,
            }),
            MakeFunctions = SidebarTemplate.MakeFunctions,
            SidebarPhone = new NodeTemplate("Sidebar", static () => SidebarTemplate.Build(620)),
            SidebarTablet = new NodeTemplate("Sidebar", static () => SidebarTemplate.Build(720)),
        })
        {
            Children = { bar },
        };
    }

    private static Text Small(string name)
    {
        var text = new Text(name, TypeSize.Smallest) { Colour = Palette.SoftInk, Size = new(0, 40) };
        text.Label.FitsWidth = true;
        return text;
    }
}
