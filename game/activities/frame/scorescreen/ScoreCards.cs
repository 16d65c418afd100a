using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Frame.ScoreScreen;

/// <summary>Lays the cards of a round as large as they fit, in one row or several.</summary>
public sealed class ScoreCards : UiNode
{
    private const float Gap = 24;
    private const float UsualWidth = 214;
    private const float LargestWidth = 330;

    private readonly Grid _grid = new() { Spacing = new(Gap), CentresLastLine = true };

    public ScoreCards() : base("Cards") => Add(_grid);

    /// <summary>A few pictures may fill the whole panel.</summary>
    public bool GrowsCards { get; set; }

    public Margins Padding
    {
        set => _grid.Padding = value;
    }

    public void Clear()
    {
        foreach (var card in Children.ToArray())
        {
            card.SetParent(null);
            card.Destroy();
        }
    }

    /// <summary>Makes a card for each picture, of the width that is told, and lets them pop in one after another.</summary>
    public void Lay(int count, bool haveWords, Func<int, float, UiNode> makeCard)
    {
        var heightShare = haveWords ? 1 + WordCard.WordHeightShare : 1;
        var (width, columns) = Fit(count, heightShare);
        (_grid.CellSize, _grid.Columns) = (new(width, width * heightShare), columns);
        for (var i = 0; i < count; i++)
        {
            var card = makeCard(i, width);
            Children.Add(card);
            card.PopIn(Motion.DimSeconds + (i * Motion.BetweenPopIns));
        }
    }

    /// <summary>Pictures that keep their shapes, all of one height, in one row or two: as they are largest.</summary>
    /// <param name="shapes">Width and height of each picture, in any unit.</param>
    /// <param name="rim">What each card has around its picture.</param>
    /// <param name="makeCard">Gets the picture's number and the card's size.</param>
    public void LayInRows(IReadOnlyList<Vector2> shapes, float rim, Func<int, Vector2, UiNode> makeCard)
    {
        var rims = new Vector2(2 * rim);
        var rows = Enumerable.Range(1, shapes.Count).Select(PartedAfter).MaxBy(HeightIn)!; // There is a work.
        var height = HeightIn(rows);
        (_grid.CellSize, _grid.Columns) = (CellOf(rows), 1);
        var number = 0;
        foreach (var shapesOfRow in rows)
        {
            var row = new UiNode("Row", new Row { Spacing = Gap, Align = Anchors.Centre });
            Children.Add(row);
            foreach (var shape in shapesOfRow)
            {
                var card = makeCard(number, rims + (shape * (height / shape.Y)));
                row.Children.Add(card);
                card.PopIn(Motion.DimSeconds + (number++ * Motion.BetweenPopIns));
            }
        }

        // In two rows, or all in one.
        Vector2[][] PartedAfter(int first) => first < shapes.Count ? [[.. shapes.Take(first)], [.. shapes.Skip(first)]] : [[.. shapes]];

        Vector2 CellOf(Vector2[][] rows) => BoxSize with { Y = (BoxSize.Y - (Gap * (rows.Length - 1))) / rows.Length };

        float HeightIn(Vector2[][] rows) => rows.Min(row => MathF.Min(CellOf(rows).Y - rims.Y, (BoxSize.X - (rims.X * row.Length) - (Gap * (row.Length - 1))) / WidthOf(row)));
    }

    /// <summary>Of a row that is 1 high.</summary>
    private static float WidthOf(IEnumerable<Vector2> row) => row.Sum(static shape => shape.X / shape.Y);

    private (float Width, int Columns) Fit(int count, float heightShare)
    {
        var best = (Width: 0f, Columns: 1);
        for (var columns = 1; columns <= count; columns++)
        {
            var rows = (count + columns - 1) / columns;
            var width = (BoxSize.X - (Gap * (columns - 1))) / columns;
            var height = (BoxSize.Y - (Gap * (rows - 1))) / rows;
            width = MathF.Min(width, height / heightShare);
            if (width > best.Width)
            {
                best = (width, columns);
            }
        }

        return (MathF.Min(best.Width, GrowsCards ? LargestWidth : UsualWidth), best.Columns);
    }
}
