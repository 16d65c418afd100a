using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Pets.Engine;

/// <summary>
/// A price as a child can count it: the tickets that are there already, and pale ones that are still missing. A dear one is counted
/// in piles of ten, of which one may have begun.
/// </summary>
public sealed class TicketRow : UiNode
{
    private const int Most = 24;
    private const int Pile = 10;
    private const float Largest = 150;

    // One ticket of a pile can be seen, and so can the last one that it lacks.
    private const float LeastSeen = 0.3f;

    private readonly Grid _grid = new() { Spacing = new(14) };

    public TicketRow() : base("Price") => Add(_grid);

    public void Show(int cost, int tickets)
    {
        foreach (var old in Children.ToArray())
        {
            old.SetParent(null);
            old.Destroy();
        }

        var each = cost > Most ? Pile : 1;
        var count = Math.Clamp((cost + each - 1) / each, 1, Most);
        var shape = each > 1 ? 0.93f : 0.74f;
        _grid.Columns = Enumerable.Range(1, count).Reverse().MaxBy(WidthIn);
        _grid.CellSize = new Vector2(1, shape) * WidthIn(_grid.Columns);
        for (var i = 0; i < count; i++)
        {
            var ticket = new UiNode("Ticket", new TicketDrawing { IsPile = each == Pile, Share = ShareOf(tickets - (i * each)) });
            Children.Add(ticket);
            ticket.PopIn(i * Motion.BetweenPopIns);
        }

        float ShareOf(int left) => left <= 0 ? 0 : left >= each ? 1 : Math.Clamp(left / (float)each, LeastSeen, 1 - LeastSeen);

        float WidthIn(int columns)
        {
            var room = (BoxSize / new Vector2(columns, MathF.Ceiling(count / (float)columns))) - _grid.Spacing;
            return MathF.Min(Largest, MathF.Min(room.X, room.Y / shape));
        }
    }
}
