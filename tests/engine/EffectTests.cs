/*
 * Draws lines, arcs, particles and bent paper on a Stage of 1920 by 1080 pixels and compares the
 * colours at chosen points. The middle of the screen is (960, 540), y grows upwards and one unit
 * of the scene takes 100 pixels. Most tests change a value of the material between two looks at
 * the same points, so the difference comes from that value alone.
 */
using System.Numerics;

namespace Zerin.Engine.Tests;

/// <summary>Lines, tiles, particles and what else is put together from pictures.</summary>
public class EffectTests
{
    private const string Red = "FF0000";
    private const string Green = "00FF00";
    private const string Black = "000000";

    [Fact]
    public void An_arc_shows_a_picture_clockwise_from_the_top()
    {
        // The angle is in degrees: 90 uncovers the quarter at the upper right, 270 leaves out the
        // one at the upper left.
        using var stage = new Stage(
            1920, 1080, Stage.Box(200, Colour.Hex("#F00"), default, box => box.Material.SetFloat("_Arc2", 90)));
        Assert.Equal([Red, Black, Black, Black], Corners(stage));
        Scene.Roots[0].Need<SpriteRenderer>().Material.SetFloat("_Arc2", 270);
        Assert.Equal([Red, Red, Red, Black], Corners(stage));
        Scene.Roots[0].Need<SpriteRenderer>().Material.SetFloat("_Arc2", 360);
        Assert.Equal([Red, Red, Red, Red], Corners(stage));
    }

    [Fact]
    public void A_material_can_bring_another_picture()
    {
        using var green = Texture.Draw(9, 9, static pen => pen.Fill(Outline.Box(new(0, 0, 9, 9)), Colour.Hex("#0F0")));
        // The result is pure green, so the material's texture takes the place of the box's own red
        // picture and is not mixed with it.
        using var stage = new Stage(1920, 1080, Stage.Box(200, Colour.Hex("#F00"), default, box => box.Material.SetTexture("_MainTex", green)));
        Assert.Equal([Green, Green, Green, Green], Corners(stage));
    }

    [Fact]
    public void A_line_fills_from_its_first_point()
    {
        var line = new Line { Width = 0.4f, Points = [new(-4, 0), new(0, 0), new(0, 4)] };
        // The line is 8 units long, so half of it ends at the bend. The first point looked at lies
        // 1.4 units along the line, the second 6.6 and therefore still black.
        line.Material.SetFloat("_Fill", 0.5f);
        using var stage = new Stage(1920, 1080, new Node("Line", line));
        Assert.Equal(["FFFFFF", Black], stage.Colours(new(700, 540), new(960, 800)));
        line.Material.SetFloat("_Fill", 1);
        Assert.Equal(["FFFFFF", "FFFFFF"], stage.Colours(new(700, 540), new(960, 800)));
    }

    [Fact]
    public void The_colours_of_a_line_follow_it_around_its_curves()
    {
        // Sine as x and cosine as y start at the top and run clockwise in steps of 6 degrees. The
        // 61st point falls on the first and closes the ring.
        var ring = Enumerable.Range(0, 61).Select(static i => MathF.SinCos(i * MathF.Tau / 60)).Select(static at => new Vector2(at.Sin, at.Cos) * 3);
        var (red, green, blue) = (Colour.Hex("#F00"), Colour.Hex("#0F0"), Colour.Hex("#00F"));
        var line = new Line { Width = 0.4f, Points = [.. ring], Colours = [red, red, green, green, blue, blue] };
        using var stage = new Stage(1920, 1080, new Node("Line", line));
        // Just right of the top, at the bottom and just left of the top: about 2, 50 and 98
        // percent of the way. Each lies between two equal colours, so no blend is seen. A fill of
        // 0.75 ends before the last.
        var (start, middle, end) = (new Vector2(990, 840), new Vector2(960, 240), new Vector2(930, 840));
        Assert.Equal([Red, Green, "0000FF"], stage.Colours(start, middle, end));
        line.Material.SetFloat("_Fill", 0.75f);
        Assert.Equal([Red, Green, Black], stage.Colours(start, middle, end));
    }

    [Fact]
    public void Particles_play_once_and_take_their_node_away()
    {
        // Half a second is 30 steps, which lies between the 20 steps after which the node still
        // lives and the 40 after which it is gone.
        var confetti = new Node("Confetti", new Particles { Sprites = [Stage.Box(40, Colour.White)], LifeSeconds = 0.5f });
        using var stage = new Stage(1920, 1080, confetti);
        Assert.True(confetti.Need<Particles>().IsVisible);
        stage.Step(20);
        Assert.True(confetti.IsAlive);
        stage.Step(20);
        Assert.False(confetti.IsAlive);
    }

    [Fact]
    public void Paper_that_bends_shows_what_stands_on_its_sides_squeezed_and_in_their_order()
    {
        var paper = new BentPicture(new(100, 100), 2);
        // The sides stand 500 and 600 units away, out of the camera's view, so their colours can
        // reach the screen only by way of the paper.
        var (front, back) = (MakeSide(500, "#F00"), MakeSide(600, "#0F0"));
        using var stage = new Stage(1920, 1080, new Node("Page", paper), front, back);
        // The strips cover 960 to 1010 and 1000 to 1020 across the screen. At 1005 both lie and
        // the later one, from the back, shows green; 1015 is on that strip but beside its picture.
        paper.Show(front.Children[0], back.Children[0], [new(false, 0, new(0, -50, 50, 100), 1), new(true, 0, new(40, -50, 20, 100), 1)]);
        Assert.Equal([Red, Green, Black, Black], stage.Colours(new(970, 515), new(1005, 515), new(1015, 515), new(970, 565)));

        // A picture in the lower left corner, a quarter as wide as the paper.
        static Node MakeSide(float x, string colour) => new("Side", new SortingGroup())
        {
            LocalPosition = new(x, 0, 0),
            Children = { new Node("Corner") { Children = { Stage.Box(50, Colour.Hex(colour), new(0, -0.75f, 0)) } } },
        };
    }

    /// <summary>
    /// Clockwise from the upper right, the order in which an arc uncovers them.
    /// </summary>
    private static string[] Corners(Stage stage) =>
        stage.Colours(new(1000, 600), new(1000, 480), new(920, 480), new(920, 600));
}
