/*
 * Divides the node's inner box evenly into NumColumns by NumRows cells and gives each child the
 * size of one. FindSize reports only the block of cells in use, which Layout aligns as a whole;
 * Place then fills that block. Both rely on CountTaken, so size and places agree.
 */
using System.Numerics;

namespace Zerin.Engine;

/// <summary>A fixed number of rows and columns, whose cells are as large as the node has room for.</summary>
public sealed class FlexibleGridLayoutGroup : Layout
{
    public enum Corner
    {
        UpperLeft = 0,
        UpperRight = 1,
        LowerLeft = 2,
        LowerRight = 3,
    }

    public enum Axis
    {
        Horizontal = 0,
        Vertical = 1,
    }

    /// <summary>Where the first child stands.</summary>
    public Corner StartCorner { get; set => Picture.Set(ref field, value); }

    /// <summary>The line that is filled first.</summary>
    public Axis StartAxis { get; set => Picture.Set(ref field, value); }

    public Vector2 Spacing { get; set => Picture.Set(ref field, value); }

    public int NumRows { get; set => Picture.Set(ref field, value); } = 2;

    public int NumColumns { get; set => Picture.Set(ref field, value); } = 2;

    public Vector2 CellSize
    {
        get
        {
            var room = ((UiNode)Node).BoxSize - new Vector2(Padding.Left + Padding.Right, Padding.Top + Padding.Bottom);
            // One spacing is added first because n cells have only n - 1 gaps: room 210, spacing
            // 10 and 2 columns give 220 / 2 - 10 = 100.
            return (room + Spacing) / new Vector2(NumColumns, NumRows) - Spacing;
        }
    }

    private protected override int FindSettings() => HashCode.Combine(StartCorner, StartAxis, Spacing, NumRows, NumColumns);

    /// <summary>Of the cells that are taken; a few children stand together as the alignment says.</summary>
    private protected override Vector2 FindSize(List<UiNode> children, Vector2 room)
    {
        var (columns, lines) = CountTaken(children.Count);
        // Without children this would be minus one spacing, hence the lower limit of zero.
        return Vector2.Max(Vector2.Zero, (new Vector2(columns, lines) * (CellSize + Spacing)) - Spacing);
    }

    private protected override void Place(List<UiNode> children, Rect part, Vector2 room)
    {
        var (columns, lines) = CountTaken(children.Count);
        var cell = CellSize;
        for (var i = 0; i < children.Count; i++)
        {
            var (column, line) = StartAxis == Axis.Horizontal ? (i % NumColumns, i / NumColumns) : (i / NumRows, i % NumRows);
            // Mirrored within the columns in use, not NumColumns, so that the children stay inside
            // the part that Layout aligned.
            column = StartCorner is Corner.UpperRight or Corner.LowerRight ? columns - 1 - column : column;
            line = StartCorner is Corner.LowerLeft or Corner.LowerRight ? lines - 1 - line : line;
            var place = new Vector2(column, line) * (cell + Spacing);
            children[i].PutAt(new(part.X + place.X, -part.Y - place.Y), cell);
        }
    }

    /// <summary>
    /// Adding the divisor less one rounds up: 5 children in 3 columns take (5 + 2) / 3 = 2 lines.
    /// </summary>
    private (int Columns, int Lines) CountTaken(int children) => StartAxis == Axis.Horizontal
        ? (Math.Min(NumColumns, children), Math.Min(NumRows, (children + NumColumns - 1) / NumColumns))
        : (Math.Min(NumColumns, (children + NumRows - 1) / NumRows), Math.Min(NumRows, children));
}
