/*
 * Builds the node tree of the web card and hands back the WebCard, through which the service
 * loads, shows and closes pages. The text, buttons and message nodes are made first, because the
 * view and the toolbar need them as required properties and the panel takes the same nodes as
 * children. WebCardView then fills the page and switches between page, waiting and failure, while
 * Toolbar switches the two round buttons. Each call makes a new tree of its own.
 */
using App.CoreServices.Webview;
using App.UI.Kit;
using Zerin.Engine;

namespace App.UI.Pages;

/// <summary>The look of the card that shows web pages.</summary>
internal static class WebCardTemplate
{
    private const float Width = 1240;
    private const float Height = 960;
    /// <summary>
    /// Kept free above the page. The title bar starts 36 down and is 88 high, so it ends at 124 and
    /// clears the page. The page is left with 960 - 160 - 72 = 728 in height.
    /// </summary>
    private const float ToolbarHeight = 160;
    private const float TitleWidth = 760;
    private const float TitleHeight = 88;
    /// <summary>
    /// Leaves the page 1240 - 2 * 72 = 1096 in width, which the widths of the rows in WebCardView
    /// have to fit.
    /// </summary>
    private const float Padding = 72;

    // "Ễ" stands out above its line.
    private const float RoomForAccents = 16;

    /// <summary>Stands hidden in the active scene.</summary>
    public static WebCard Make(WebviewServiceArgs args)
    {
        var card = new WebCard { ShowsToolbar = args.ShowToolbar };
        // 80 narrower than its bar, so that long titles stay clear of the round ends. Colours
        // missing from the arguments fall back to the palette.
        var title = new Text("Title", TypeSize.TicketsOnCard) { Colour = args.FontColor ?? Palette.Ink, Size = new(TitleWidth - 80, TitleHeight) };
        var titleBar = new UiNode("Title bar", new Plate { Radius = Plate.Pill, Fill = args.BarColor ?? Palette.TintSky })
        {
            Anchors = Anchors.Top,
            At = new(0, -36),
            Size = new(TitleWidth, TitleHeight),
            Children = { title },
        };
        var page = new ScrollList("Page", default) { Ground = Palette.Cream, Column = { Padding = new(0, RoomForAccents, 0, 0) } };
        var waiting = new Text("Waiting", TypeSize.SmallestWord) { Key = "page_loading", IsForReading = true, Colour = Palette.SoftInk };
        var retry = new PillButton("Retry", 480) { Key = "2837" };
        var quit = new PillButton("Quit", 480) { Key = "2842", Tone = Tone.Quiet };
        // Fills the whole card when shown, and WebCardView hides it as soon as it is created.
        var failure = new UiNode("Failure", new Column { Spacing = 32 })
        {
            Children =
            {
                new PictureBox("Picture", "emoji_electric-plug") { Size = new(160) },
                new Text("Message", TypeSize.TicketsOnCard) { Key = "page_failed", Size = new(1000, 130) },
                retry,
                quit,
            },
        };
        var close = new RoundButton("Done", Icon.Close, RoundButton.CloseSize).PlacedAt(Anchors.TopRight, new(-22, -22));
        var back = new RoundButton("Back", Icon.Back, RoundButton.CloseSize) { Sound = UiSounds.Back }.PlacedAt(Anchors.TopLeft, new(22, -22));
        var view = new WebCardView { Card = card, Title = title, TitleBar = titleBar, Page = page, Waiting = waiting, Failure = failure };
        var group = new CanvasGroup { Alpha = 0 };
        new UiNode("Webview", new Canvas { SortingLayer = Layers.Popup }, group, card, view, new Toolbar { Card = card, Done = close, Back = back })
        {
            // Nothing is seen until the service calls Show on the card.
            Active = false,
            Children =
            {
                new UiNode("Ground", new Plate { Radius = 0, Fill = Ink.Down(0, Screen.Height, Palette.TintSky, Palette.Cream) }) { Anchors = Anchors.Fill },
                new Panel("Card", new(Width, Height))
                {
                    Fill = Palette.Cream,
                    Radius = Corner.Panel,
                    Shadow = Shadow.Tile,
                    Children =
                    {
                        titleBar,
                        page.Inset(Padding, ToolbarHeight, Padding, Padding),
                        waiting,
                        failure.Inset(0, 0, 0, 0),
                        back,
                        close,
                    },
                },
            },
        }.SetParent(null);
        retry.Clicked += view.Retry;
        // Ends the whole game, whereas the close button only closes the card.
        quit.Clicked += Application.Quit;
        back.Clicked += card.GoBack;
        close.Clicked += card.Close;
        return card;
    }

    /// <summary>The toolbar of a card is its button "done". Who followed a link finds back in any case.</summary>
    private sealed class Toolbar : Component
    {
        public required WebCard Card { get; init; }
        public required Node Done { get; init; }
        public required Node Back { get; init; }

        /// <summary>
        /// Read anew on every update, because SetShowToolBar can change ShowsToolbar after the card
        /// is built and the history changes with each page. Without a toolbar the back button can
        /// still appear alone.
        /// </summary>
        protected override void OnUpdate() => (Done.Active, Back.Active) = (Card.ShowsToolbar, Card.CanGoBack);
    }
}
