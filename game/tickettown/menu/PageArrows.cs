using App.TicketTown.Menu.Scripts;
using App.UI.Kit;
using Zerin.Engine;

namespace App.TicketTown.Menu;

/// <summary>Turn the pages of a shelf.</summary>
public sealed class PageArrows : UiNode
{
    private const float Gap = 28;
    private const float RoomAround = 20;
    private const float Height = RoundButton.ArrowSize + (2 * RoomAround);

    public PageArrows(TicketTownColorsScriptable colors)
        : base("Arrows", new Plate { Radius = Plate.Pill, Fill = Ink.Down(0, Height, colors.ChevronPanelTopColor, colors.ChevronPanelBottomColor) })
    {
        Add(new Row { Spacing = Gap, Padding = new(RoomAround, RoomAround, RoomAround, RoomAround), FitsWidth = true });
        Size = new(0, Height);
        SkipBack = Arrow("First", Icon.First, colors);
        Back = Arrow("Back page", Icon.Back, colors);
        Forward = Arrow("Next page", Icon.Next, colors);
        SkipForward = Arrow("Last", Icon.Last, colors);
        Children.Add(SkipBack);
        Children.Add(Back);
        Children.Add(Forward);
        Children.Add(SkipForward);
    }

    public RoundButton SkipBack { get; }

    public RoundButton Back { get; }

    public RoundButton Forward { get; }

    public RoundButton SkipForward { get; }

    public void MakeBackButtonsInteractive(bool interactive) => SkipBack.Interactable = Back.Interactable = interactive;

    public void MakeForwardButtonsInteractive(bool interactive) => Forward.Interactable = SkipForward.Interactable = interactive;

    private static RoundButton Arrow(string name, Icon icon, TicketTownColorsScriptable colors) =>
        new(name, icon, RoundButton.ArrowSize) { Tone = colors.ChevronColor, Sound = UiSounds.PageTurn };
}
