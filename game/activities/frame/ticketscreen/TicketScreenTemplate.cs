/*
 * Puts together the ticket screen as a tree of nodes and hands its parts to the controller that
 * runs it. The backdrop's button is the one the controller listens to, and the round button passes
 * its clicks on to it. The fan gets the disc and the round button, since it brings both in when it
 * opens.
 */
using App.Activities.Frame.Celebration;
using App.Audio;
using App.TicketScreen.Scripts;
using App.UI.Kit;
using Kivo.Analytics;
using Zerin.Engine;
using Zerin.State;

namespace App.Activities.Frame.TicketScreen;

public static class TicketScreenTemplate
{
    public const string Address = "ticket_screen";

    private const float DiscSize = 560;
    private const float NumberSize = 240;
    private const float HeroWidth = 360;

    public static UiNode Build()
    {
        var (backdrop, number) = (new Backdrop(), new Text("Earned", NumberSize) { Size = new(DiscSize - 80, 280), At = new(0, 30) });
        var next = new RoundButton("Next", Icon.Check, RoundButton.MainSize) { Tone = Tone.Go };
        // One way on for both: a tap on the button counts as a tap on the backdrop, so the
        // controller needs to know only the latter.
        next.Clicked += backdrop.Button.Click;
        next.Add(new TapMe());

        var disc = new UiNode("Disc", new CanvasGroup(), new Plate { Radius = Plate.Pill, Fill = Palette.Cream, Shadow = Shadow.Popup, TakesPointer = false })
        {
            Size = new(DiscSize),
            Children = { number },
        };
        var fan = new TicketFan { Disc = disc, Next = next };
        var hero = new UiNode("Hero", new CharacterFigure { Animation = "01_Happy_Dance" });
        var middle = new UiNode("Middle")
        {
            At = new(0, -10),
            Size = new(DiscSize),
            Children =
            {
                new UiNode("Fan", fan),
                disc,
                new Spotlight(hero) { Size = new(HeroWidth, HeroWidth * 1.1f) }.PlacedAt(Anchors.BottomRight, new(230, 50)),
                next.PlacedAt(Anchors.Bottom, new(0, -20)),
            },
        };
        backdrop.Children.Add(new GoldenLight());
        // The audio player is looked up first and made only when none is bound. The analytics may
        // be missing, in which case the controller logs nothing.
        var controller = new TicketScreenController
        {
            AudioPlayer = GlobalContext.Context.Find<IAudioPlayer>() ?? MakeAudioPlayer(),
            AnalyticService = GlobalContext.Context.Find<AnalyticService>(),
            EarnedTickets = number.Label,
            ScreenButton = backdrop.Button,
            Tickets = fan,
        };
        return new UiNode("TicketScreen", new Canvas { SortingLayer = Layers.Popup }, new OnlyCompanion(), controller)
        {
            Children = { backdrop, new Rays().PlacedAt(Anchors.Centre), middle },
        };
    }

    private static AudioPlayer MakeAudioPlayer()
    {
        // Outlives the screen: the node has no parent, is kept when scenes change and is bound
        // globally, so the next Build finds this player instead of making a second one.
        var player = new AudioPlayer();
        var node = new Node("AudioPlayer", player);
        node.SetParent(null);
        Scene.KeepAcrossLoads(node);
        GlobalContext.Context.Bind<IAudioPlayer>(player);
        return player;
    }
}
