/*
 * Builds rows, columns and grids of plain boxes on a canvas, steps the game and compares where the
 * boxes end up. Parent makes a container of 300 by 300, Show or ShowRoots loads it as a scene and
 * takes two steps to settle it, and Places reads the boxes measured from the container's upper
 * left corner. The expected numbers follow from these sizes and from the 100 by 100 of a box.
 */
using System.Numerics;

namespace Zerin.Engine.Tests;

public sealed class LayoutTests : IDisposable
{
    private readonly GameDriver _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_destroyed_child_leaves_its_row_at_once_and_is_counted_until_the_end_of_the_step()
    {
        var row = new UiNode("row", new Row { Spacing = 10, FitsWidth = true }) { Children = { Box(), Box(), Box() } };
        Show(row);
        // Three boxes of 100 and two gaps of 10; with one box gone, 210 is left.
        Assert.Equal(320, row.BoxSize.X);
        var counted = 0;
        var watcher = new Watcher(() => counted = row.ChildCount);
        row.Add(watcher);
        _game.Step();

        // The destroyed child keeps its place in the list until the step ends, so both calls meet
        // the same node. The second must do nothing: two children remain, not one.
        row.Children[0].Destroy();
        row.Children[0].Destroy();
        _game.Step();
        Assert.Equal((3, 2), (counted, row.ChildCount));
        Assert.Equal(210, row.BoxSize.X);
    }

    [Fact]
    public void Rows_columns_and_grids_place_their_active_children()
    {
        // Neither the inactive box nor the free one may take up room: the second visible box
        // starts at 20 + 100 + 10 = 130.
        var hidden = Box();
        hidden.Active = false;
        Vector2 alone = new(-7, 7);
        var free = new UiNode { IgnoresLayout = true, At = alone };
        var row = Parent(new Row { Spacing = 10, Padding = new(20, 0, 0, 0), Align = Anchors.TopLeft }, Box(), hidden, Box(), free);
        // No alignment is given, and the boxes end up in the middle: they need 210 of 300, so 45
        // stays free above the first. Stretching widens them to 300.
        var column = Parent(new Column { Spacing = 10, Stretches = true }, Box(), Box());
        // Three cells and two gaps need 290 of the 300, so the fourth cell starts a new line at 50
        // + 10 = 60.
        var grid = Parent(new Grid { CellSize = new(90, 50), Spacing = new(10, 10), Align = Anchors.TopLeft }, Box(), Box(), Box(), Box());
        // The last line holds one cell of 90 in a width of 290, which moves it to (290 - 90) / 2 =
        // 100.
        var centred = Parent(new Grid { CellSize = new(90, 50), Spacing = new(10, 10), Align = Anchors.TopLeft, CentresLastLine = true }, Box(), Box(), Box(), Box());
        Show(row, column, grid, centred);

        Assert.Equal([new(20, 0, 100, 100), new(130, 0, 100, 100)], Places(row, 0, 2));
        Assert.Equal(alone, free.At);
        Assert.Equal([new(0, 45, 300, 100), new(0, 155, 300, 100)], Places(column, 0, 1));
        Assert.Equal([new(0, 0, 90, 50), new(200, 0, 90, 50), new(0, 60, 90, 50)], Places(grid, 0, 2, 3));
        Assert.Equal([new(0, 0, 90, 50), new(200, 0, 90, 50), new(100, 60, 90, 50)], Places(centred, 0, 2, 3));
    }

    [Theory]
    [InlineData(FlexibleGridLayoutGroup.Corner.UpperLeft, FlexibleGridLayoutGroup.Axis.Horizontal, "0 0, 155 0, 0 155")]
    [InlineData(FlexibleGridLayoutGroup.Corner.UpperRight, FlexibleGridLayoutGroup.Axis.Horizontal, "155 0, 0 0, 155 155")]
    [InlineData(FlexibleGridLayoutGroup.Corner.LowerLeft, FlexibleGridLayoutGroup.Axis.Vertical, "0 155, 0 0, 155 155")]
    public void A_flexible_grid_shares_all_its_room_among_its_cells(FlexibleGridLayoutGroup.Corner corner, FlexibleGridLayoutGroup.Axis axis, string places)
    {
        // Three cells make two lines of two, each cell (300 - 10) / 2 = 145 wide and high, and the
        // next one starts at 155. The corner says where the first cell goes, the axis which way
        // the second lies from it.
        var grid = Parent(new FlexibleGridLayoutGroup { StartCorner = corner, StartAxis = axis, Spacing = new(10, 10), Align = Anchors.TopLeft }, Box(), Box(), Box());
        Show(grid);
        // Compared as text because attributes take only constants, and a Rect is none.
        Assert.Equal(places, string.Join(", ", Places(grid, 0, 1, 2).Select(static box => $"{box.X} {box.Y}")));
        Assert.Equal(new(145), grid.Need<FlexibleGridLayoutGroup>().CellSize);
    }

    [Fact]
    public void A_layout_that_is_switched_off_leaves_its_children_where_they_are()
    {
        var row = Parent(new Row(), Box(), Box());
        Show(row);
        // Moving one child and destroying the other would both give a working row reason to place
        // its children again; switched off, it must leave the first at (5, 5).
        row.Need<Row>().Enabled = false;
        ((UiNode)row.Children[0]).At = new(5, 5);
        row.Children[1].Destroy();
        _game.Step(2);
        Assert.Equal(new(5, 5), ((UiNode)row.Children[0]).At);
    }

    [Fact]
    public void Layouts_within_layouts_settle_in_one_step()
    {
        var words = new Label { Text = "Hello", FitsWidth = true, FitsHeight = true };
        var inner = new UiNode("inner", new Row { FitsWidth = true, FitsHeight = true, Padding = Margins.All(10) }) { Children = { new UiNode("words", words) } };
        var outer = new UiNode("outer", new Column { FitsWidth = true, FitsHeight = true, Padding = Margins.All(5) }) { Children = { inner } };
        Show(outer);
        words.Text = "Hello, dear children";
        // The new text widens the label, the label the inner row, and that the outer column. One
        // step must carry this all the way up.
        _game.Step();
        // Both paddings count on both sides: 2 * 10 + 2 * 5 = 30.
        Assert.Equal(words.Measure().X + 30, outer.BoxSize.X, 0.01f);
        // The text is wider than 200 and now breaks into lines, so the limit plus 30 gives 230.
        words.MaxWidth = 200;
        _game.Step();
        Assert.Equal(230, outer.BoxSize.X, 0.01f);
    }

    [Fact]
    public void Corners_are_pixels_of_the_screen_wherever_the_camera_is()
    {
        var corner = new UiNode { Anchors = Anchors.BottomLeft };
        // The window is 1080 high and the canvas reckons with 540, so 100 units become 200 pixels.
        // The camera stands aside to show that its place has no part in this.
        ShowRoots(new Node("camera", new Camera()) { LocalPosition = new(100, 0, -10) }, new UiNode("canvas", new Canvas { ReferenceHeight = 540 }) { Children = { corner } });
        // The order is lower left, upper left, upper right, lower right.
        Assert.Equal([new(0, 0), new(0, 200), new(200, 200), new(200, 0)], corner.WorldCorners());
    }

    /// <summary>
    /// Keeps the default size of 100 by 100, on which the numbers in the tests rest.
    /// </summary>
    private static UiNode Box() => new("box");

    private static UiNode Parent(Layout layout, params Node[] children)
    {
        var parent = new UiNode("parent", layout) { Size = new(300, 300) };
        parent.Children.Add(children);
        return parent;
    }

    /// <summary>Boxes of some children, from the parent's upper left corner downwards.</summary>
    private static Rect[] Places(UiNode parent, params int[] children) => [.. children.Select(index =>
    {
        var box = ((UiNode)parent.Children[index]).BoxInParent;
        // Y grows upwards in the layout, so the distance from the top is the parent's top less the
        // child's.
        return new Rect(box.X - parent.Box.Left, parent.Box.Top - box.Top, box.Width, box.Height);
    })];

    private void Show(params Node[] nodes)
    {
        var canvas = new UiNode("canvas", new Canvas());
        canvas.Children.Add(nodes);
        ShowRoots(canvas);
    }

    private void ShowRoots(params Node[] roots)
    {
        // Hands over the very nodes the test made, so the test can go on changing and reading them
        // while the scene runs.
        Scene.Register("test", () => roots);
        Scene.Load("test");
        _game.Step(2);
    }

    private sealed class Watcher(Action watch) : Component
    {
        /// <summary>
        /// Runs within the step, before destroyed children are taken out of the list, which is why
        /// the count is still 3.
        /// </summary>
        protected internal override void OnLateUpdate() => watch();
    }
}
