using App.Celebration;
using App.UI.Kit;
using Zerin.Engine;

namespace App.TicketScreen.Scripts;

public static class TicketScreenTemplate
{
    public const string Address = "ticket_screen";

    private const float DiscSize = 560;
    private const float NumberSize = 240;

    public static UiNode Build()
    {
        var (screen, number) = (new Button(), new Text("Earned", NumberSize) { Size = new(DiscSize - 80, 280), At = new(0, 30) });
        var next = new RoundButton("Next", Icon.Check, RoundButton.MainSize) { Tone = Tone.Go };
        next.Clicked += screen.Click;
        next.Add(new TapMe());

        var disc = new UiNode("Disc", new CanvasGroup(), new Plate { Radius = Plate.Pill, Fill = Palette.Cream, Shadow = Shadow.Popup, TakesPointer = false })
        {
            Size = new(DiscSize),
            Children = { number },
        };
        var fan = new UiNode("Fan", new TicketFan { Middle = disc, Next = next }) { Size = new(10) };
        var middle = new UiNode("Middle")
        {
            At = new(0, -10),
            Size = new(DiscSize),
            Children =
            {
                fan,
                disc,
                new UiNode("Hero", new CharacterFigure { Animation = "01_Happy_Dance" }).PlacedAt(Anchors.BottomRight, new(130, 130)),
                next.PlacedAt(Anchors.Bottom, new(0, -20)),
            },
        };
        middle.Children[2].Scale = new(3.6f);
        return new UiNode("TicketScreen", new Canvas { SortingLayer = Layers.Popup }, screen, new TicketScreenController { EarnedTickets = number.Label, ScreenButton = screen })
        {
            Children = { new Backdrop(), new Rays().PlacedAt(Anchors.Centre), middle },
        };
    }
}
