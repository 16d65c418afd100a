using System.Globalization;
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>How many tickets the child has, on a white pill that grows with the number.</summary>
public sealed class TicketCounter : UiNode
{
    private const float Height = 100;

    private readonly Label _number = new() { FontSize = TypeSize.Tickets, Font = Fonts.Title, Colour = Palette.Ink, FitsWidth = true };

    public TicketCounter(string name = "Tickets") : base(name)
    {
        Add(new Plate { Radius = Plate.Pill, Shadow = Shadow.Button });
        Add(new Row { Padding = new(14, 0, 40, 0), Spacing = 4, FitsWidth = true });
        Size = new(0, Height);
        Ticket = new UiNode("Ticket", new TicketDrawing()) { Size = new(98, 72), Angle = 8 };
        Children.Add(Ticket);
        Children.Add(new UiNode("Number", _number) { Size = new(0, Height) });
        Amount = 0;
    }

    /// <summary>Where tickets fly to.</summary>
    public UiNode Ticket { get; }

    public Label Number => _number;

    public int Amount
    {
        set => _number.Text = value.ToString(CultureInfo.InvariantCulture);
    }
}
