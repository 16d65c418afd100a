using App.UI.Kit;
using Zerin.Engine;

namespace App.Pets.Engine;

/// <summary>A price as a child can count it: the tickets that are there already, and pale ones that are still missing.</summary>
public sealed class TicketRow : UiNode
{
    private const int Most = 24;
    private const float SmallestCell = 86;
    private const float Missing = 0.35f;

    private readonly Grid _grid = new() { Spacing = new(14) };

    public TicketRow() : base("Price") => Add(_grid);

    public void Show(int cost, int tickets)
    {
        foreach (var old in Children.ToArray())
        {
            old.SetParent(null);
            old.Destroy();
        }

        var count = Math.Min(cost, Most);
        _grid.Columns = Math.Clamp((int)(BoxSize.X / SmallestCell), 1, Math.Max(count, 1));
        var width = MathF.Min(150, (BoxSize.X / _grid.Columns) - _grid.Spacing.X);
        _grid.CellSize = new(width, width * 0.74f);
        for (var i = 0; i < count; i++)
        {
            var ticket = new UiNode("Ticket", new TicketDrawing { Alpha = i < tickets ? 1 : Missing });
            Children.Add(ticket);
            ticket.PopIn(i * Motion.BetweenPopIns);
        }
    }
}
