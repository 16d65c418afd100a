/*
 * Registers the book page and builds its node tree. Build fetches the services, creates the parts
 * that AdventureBookController needs, and hands them over through its properties. It then yields
 * the camera, the leaves, the screen with the book and the closing popup, in that order. The same
 * objects go into the controller and into the tree, so what the controller changes is what is
 * shown. MakeBook only places parts that the controller already holds, while MakePageControl and
 * MakeCongrats create parts that start inactive.
 */
using App.Account;
using App.Activities.Frame;
using App.AdventureBook.Scripts;
using App.AdventureBook.Scripts.Core;
using App.AdventureBook.Scripts.UI;
using App.Audio;
using App.BackBttn;
using App.Core.Startup;
using App.Loading;
using App.UI.Kit;
using App.Utilities;
using Kivo.Api;
using Zerin.Engine;
using Zerin.Navigation;
using Zerin.State;

[assembly: Scenes<App.LearningPath.AdventureBook.AdventureBookScene>]

namespace App.LearningPath.AdventureBook;

/// <summary>An open book among leaves.</summary>
public sealed class AdventureBookScene : IScenes
{
    /// <summary>
    /// SampleBook.Page navigates by this name too, so registration and navigation stay in step.
    /// </summary>
    public const string Name = "AdventureBook";

    private const float BookWidth = 1500;
    private const float BookHeight = 850;
    private const float BannerInset = 48;
    private const float BannerHeight = 190;
    /// <summary>
    /// Width divided by height, about 7.38. The banner is 1500 - 2 * 48 = 1404 wide, which gives a
    /// picture about 190.1 high and so just fills BannerHeight. Change one of these numbers and the
    /// others have to follow.
    /// </summary>
    private const float BannerShape = 1440 / 195f;
    /// <summary>
    /// The pages stand 46 above the book's lower edge, so they end 850 - 46 - 510 = 294 below the
    /// upper one. The banner ends at 48 + 190 = 238, which leaves 56 between them for the lesson
    /// label.
    /// </summary>
    private const float PagesHeight = 510;
    private const float ArrowGap = 92;
    private const float EdgeGap = 36;

    /// <summary>
    /// The third argument pushes a SampleBook page, and that is how Build later knows that sample
    /// data is wanted.
    /// </summary>
    public static void Register() => Samples.RegisterPage(Name, Build, SampleBook.Open);

    /// <summary>
    /// An iterator: nothing here runs before the caller asks for the first node, and the services
    /// must be in the global context by then.
    /// </summary>
    private static IEnumerable<Node> Build()
    {
        var services = GlobalContext.Context;
        var (api, account, navigator) = (services.Need<IApi>(), services.Need<AccountModel>(), services.Need<Navigator>());
        // The background component and the nodes under "Leaves" share this button and these two
        // images; the component only refers to them, the tree places them.
        var background = new AdventureBookBackground
        {
            Button = new Button(),
            Bottom = new Image { KeepsAspect = false },
            Top = new Image { KeepsAspect = false },
        };
        var back = new RoundButton("Back", Icon.Back) { Anchors = Anchors.TopLeft, At = new(EdgeGap, -EdgeGap), Sound = UiSounds.Back };
        var backButton = new AsyncBackButton { Navigator = GlobalContext.Need<Navigator>(), LoadingScreen = GlobalContext.Need<ILoadingScreen>(), Button = back.Button };
        // Two separate buttons, one on the lesson label and one on the banner. The controller gets
        // both in Speaking, so either place can be touched for the same purpose.
        var (label, labelTouch, bannerTouch) = (new NamePill("Lesson", 680), new Button(), new Button());
        label.Add(labelTouch);
        var checkmark = new RoundButton("Done", Icon.Check, RoundButton.MainSize) { Tone = Tone.Go };
        // Must be complete before MakeBook runs, because that reads PageControl, Banner, Tabs,
        // Pages and LessonLabel back from it. The navigator's top item decides here between sample
        // data and the usual api, once for the life of the scene.
        var controller = new AdventureBookController
        {
            Api = SampleBook.IsOpen(navigator) ? new SampleBook(api, account) : new AdventureBookApi(api, account),
            Family = account.ProfileModel,
            Navigator = navigator,
            LoadingScreen = services.Need<ILoadingScreen>(),
            AudioPlayer = services.Need<IAudioPlayer>(),
            Kinds = new KindIcons(api, services.Need<ApiUrl>()),
            PageControl = MakePageControl(),
            Banner = new AdventureBookBanner { BannerImage = new Image { TakesPointer = false } },
            Background = background,
            Tabs = new AdventureBookTabs { Anchors = Anchors.Top, Pivot = new(0.5f, 0), Size = new(BookWidth - 160, 112) },
            Pages = new AdventureBookPages(BookWidth - (2 * OpenBook.Cover), PagesHeight) { Anchors = Anchors.Bottom, At = new(0, 46) },
            LessonLabel = label,
            Speaking = [labelTouch, bannerTouch],
            CongratsScreen = MakeCongrats(checkmark),
            CongratsCheckmark = checkmark,
            BackButton = backButton,
        };
        yield return new Node("Camera", new Camera());
        // Has a canvas of its own on the background layer, so that the leaves stay behind the
        // "Screen" canvas.
        yield return new UiNode("Leaves", new Canvas { SortingLayer = Layers.Background }, new Plate { Radius = 0, Fill = Palette.TintMint })
        {
            Children =
            {
                new UiNode("Bottom", background.Bottom) { Anchors = Anchors.Fill },
                new UiNode("Top", background.Top, background.Button, background) { Anchors = Anchors.Fill },
            },
        };
        // Controller, page control and banner logic sit on this node as components; the things
        // they steer are spread over the children.
        yield return new UiNode("Screen", new Canvas(), controller, controller.PageControl, controller.Banner)
        {
            Children = { MakeBook(controller, bannerTouch), new UiNode("Leave", backButton) { Anchors = Anchors.Fill, Children = { back } } },
        };
        yield return controller.CongratsScreen;
    }

    /// <summary>
    /// Arranges the controller's parts on the book. Children that come later lie over earlier ones:
    /// the tabs come before the paper, so the lower ends of the bookmarks vanish behind the book.
    /// </summary>
    private static UiNode MakeBook(AdventureBookController parts, Button bannerTouch)
    {
        var control = parts.PageControl;
        // The clip rounds the picture's corners. The picture itself does not take the pointer; the
        // button for it sits on this node.
        var banner = new UiNode("Banner", new Clip { Radius = Corner.Card }, bannerTouch, new Plate { Fill = Colour.Clear })
        {
            Anchors = Anchors.Top,
            At = new(0, -BannerInset),
            Size = new(BookWidth - (2 * BannerInset), BannerHeight),
            Children =
            {
                new UiNode("Picture", parts.Banner.BannerImage)
                {
                    Size = new(BookWidth - (2 * BannerInset), (BookWidth - (2 * BannerInset)) / BannerShape),
                },
            },
        };
        return new UiNode("Book")
        {
            Size = new(BookWidth, BookHeight),
            At = new(0, -68),
            // With its arrows on both sides it has to fit a narrow screen.
            Scale = new(MathF.Min(1, Screen.Size.X / (BookWidth + (2 * (ArrowGap + RoundButton.ArrowSize))))),
            Children =
            {
                parts.Tabs,
                new UiNode("Paper", new OpenBook()) { Anchors = Anchors.Fill },
                banner,
                parts.Pages,
                parts.LessonLabel.PlacedAt(Anchors.Top, new(0, -BannerInset - BannerHeight)),
                control.Left.PlacedAt(Anchors.Left, new(-ArrowGap, 0)),
                control.Right.PlacedAt(Anchors.Right, new(ArrowGap, 0)),
                control.First.PlacedAt(Anchors.Left, new(-ArrowGap, -160)),
                control.Last.PlacedAt(Anchors.Right, new(ArrowGap, -160)),
            },
        };
    }

    // Where everything began, and how far it has grown.
    private static AdventureBookPageControl MakePageControl() => new()
    {
        Left = new RoundButton("Left", Icon.Back, RoundButton.ArrowSize) { Tone = Tone.Sky, Sound = UiSounds.PageTurn, Active = false },
        Right = new RoundButton("Right", Icon.Next, RoundButton.ArrowSize) { Tone = Tone.Sky, Sound = UiSounds.PageTurn, Active = false },
        First = new RoundButton("First", diameter: RoundButton.ArrowSize) { Picture = "emoji_seedling", Sound = UiSounds.PageTurn, Active = false },
        Last = new RoundButton("Last", diameter: RoundButton.ArrowSize) { Picture = "emoji_deciduous-tree", Sound = UiSounds.PageTurn, Active = false },
    };

    /// <summary>
    /// Built inactive, so it stays unseen until something activates it. The checkmark comes from
    /// outside because the controller needs the same button as CongratsCheckmark.
    /// </summary>
    private static Popup MakeCongrats(RoundButton checkmark)
    {
        var popup = new Popup("All done", new(820, 620)) { Active = false };
        popup.Panel.Children.Add(new Text("Title", TypeSize.Title) { Key = "book_all_done", Size = new(740, 130), Anchors = Anchors.Top, At = new(0, -36) });
        popup.Panel.Children.Add(new UiNode("Hero", new CharacterFigure { Animation = "01_Happy_Dance" }) { Size = new(300, 330), At = new(0, -52) });
        popup.Panel.Children.Add(checkmark.PlacedAt(Anchors.Bottom, new(0, -10)));
        return popup;
    }
}
