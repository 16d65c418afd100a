using System.Numerics;

namespace Zerin.Engine.Tests;

/// <summary>What is drawn, where, and what covers what.</summary>
public class PictureTests
{
    private const string Red = "FF0000";
    private const string Green = "00FF00";
    private const string Blue = "0000FF";
    private const string Black = "000000";

    private static readonly Vector2 Middle = new(960, 540);

    [Fact]
    public void A_unit_is_a_hundred_pixels_and_y_goes_up()
    {
        using var stage = new Stage(1920, 1080, Stage.Box(100, Colour.Hex("#F00"), new(1, 2, 0)));
        Assert.Equal(
            [Red, Red, Black, Black],
            stage.Colours(new(1015, 695), new(1105, 785), new(1005, 740), new(1060, 795)));
    }

    [Fact]
    public void Order_depth_and_age_decide_what_lies_in_front()
    {
        var (red, green, blue) = (Colour.Hex("#F00"), Colour.Hex("#0F0"), Colour.Hex("#00F"));
        using var stage = new Stage(
            1920, 1080,
            Stage.Box(300, red, new(0, 0, 0)), Stage.Box(200, green, new(0, 0, 0)), Stage.Box(100, blue, new(0, 0, 5)));
        Assert.Equal([Green, Red], stage.Colours(Middle, new(1100, 540)));

        var behind = Scene.Roots[2].Need<SpriteRenderer>();
        behind.Order = 1;
        Assert.Equal(Blue, stage.Colour(Middle));
        Scene.Roots[0].Need<SpriteRenderer>().SortingLayer = "Front";
        Assert.Equal(Red, stage.Colour(Middle));
        Scene.Roots[0].Position = new(9, 0, 0);
        Assert.Equal(Blue, stage.Colour(Middle));
    }

    [Fact]
    public void A_canvas_stands_between_two_sprites()
    {
        var canvas = new UiNode("Canvas", new Canvas { SortingLayer = "Front" })
        {
            Children = { new UiNode("Panel", new Panel()) { Size = new(200, 200) } },
        };
        using var stage = new Stage(
            1920, 1080,
            Stage.Box(300, Colour.Hex("#F00"), default), canvas,
            Stage.Box(100, Colour.Hex("#00F"), default, box => (box.SortingLayer, box.Order) = ("Front", 1)));
        Assert.Equal([Blue, Green, Red], stage.Colours(Middle, new(1030, 540), new(1090, 540)));
    }

    [Fact]
    public void A_picture_behind_a_window_is_seen_inside_it_alone()
    {
        var window = new UiNode("Window", new Clip { Radius = 0.5f }) { Size = new(2, 1), LocalPosition = new(1, 0, 0) };
        using var stage = new Stage(
            1920, 1080, window,
            Stage.Box(500, Colour.Hex("#F00"), default), Stage.Box(400, Colour.Hex("#0F0"), default, box => box.Mask = window.Get<Clip>()));
        Assert.Equal([Green, Red, Red], stage.Colours(new(1060, 540), new(950, 540), new(965, 585)));
        window.LocalPosition = default;
        Assert.Equal([Red, Green], stage.Colours(new(1065, 540), new(950, 540)));
    }

    [Fact]
    public void A_colour_tints_a_picture_and_is_blended_with_what_lies_behind()
    {
        using var stage = new Stage(
            1920, 1080,
            Stage.Box(300, Colour.Hex("#00F"), default),
            Stage.Box(200, Colour.White, default, static box => box.Colour = new(1, 0, 0, 0.4f)));
        Assert.Equal("660099", stage.Colour(Middle));
    }

    [Fact]
    public void A_drawing_is_sharp_in_every_window()
    {
        // A line of two pixels is either there or not; stretched from another size it would be grey.
        var line = Sprite.Draw(400, 400, static pen => pen.Fill(Outline.Box(new(200, 0, 2, 400)), Colour.White));
        foreach (var height in new[] { 540, 1080, 2160 })
        {
            using var stage = new Stage(height * 16 / 9, height, new Node("Line", new SpriteRenderer { Sprite = line }));
            Assert.Equal([Black, "FFFFFF", Black], stage.Colours(new(958, 540), new(960, 540), new(962, 540)));
        }
    }

    [Fact]
    public void A_picture_that_is_made_smaller_keeps_clean_edges()
    {
        using var paper = Texture.Draw(200, 200, static pen => pen.Fill(Outline.Box(new(0, 0, 101, 200)), Colour.White));
        var small = new SpriteRenderer { Sprite = Sprite.Create(paper), Size = Vector2.One };
        using var stage = new Stage(1920, 1080, Stage.Box(300, Colour.White, default), new Node("Small", small));
        Assert.All(stage.Colours([.. Enumerable.Range(955, 10).Select(static x => new Vector2(x, 540))]), static colour => Assert.Equal("FFFFFF", colour));
    }

    [Fact]
    public void A_drawing_is_made_anew_when_its_size_has_settled()
    {
        var line = Sprite.Draw(100, 100, static pen => pen.Fill(Outline.Box(new(50, 0, 1, 100)), Colour.White));
        using var stage = new Stage(1920, 1080, new Node("Line", new SpriteRenderer { Sprite = line }));
        Scene.Roots[0].Scale = new(4, 4);
        for (var i = 0; i < 6; i++)
        {
            stage.Colour(Middle);
        }

        Assert.Equal([Black, "FFFFFF", "FFFFFF", Black], stage.Colours(new(959, 540), new(960, 540), new(963, 540), new(964, 540)));
    }

    [Fact]
    public void Parallax_cameras_draw_their_own_layers_one_after_another()
    {
        var far = Stage.Box(300, Colour.Hex("#F00"), default);
        far.Layer = "Far";
        using var stage = new Stage(
            1920, 1080,
            new Node("Far camera", new Camera { Order = -1, Layers = new HashSet<string> { "Far" } }) { LocalPosition = new(1, 0, 0) },
            new Node("Camera", new Camera { Layers = new HashSet<string> { "Default" } }) { Tag = Camera.MainTag },
            far, Stage.Box(100, Colour.Hex("#00F"), new(0, 0, 9)));
        Assert.Equal([Blue, Red, Red, Black], stage.Colours(Middle, new(860, 540), new(715, 540), new(1020, 540)));
    }

    [Fact]
    public void What_a_large_picture_covers_comes_back_when_it_moves_away()
    {
        var ground = Sprite.Draw(3000, 700, static pen => pen.Fill(Outline.Box(new(0, 100, 3000, 600)), Colour.Hex("#0F0")));
        using var stage = new Stage(
            1920, 1080,
            Stage.Box(400, Colour.Hex("#F00"), default), new Node("Ground", new SpriteRenderer { Sprite = ground }) { LocalPosition = new(0, -2, 0) });
        Assert.Equal([Green, Red], stage.Colours(new(960, 400), new(960, 700)));
        Assert.Equal([Green, Red], stage.Colours(new(960, 400), new(960, 700)));
        Scene.Roots[1].LocalPosition = new(0, -5, 0);
        Assert.Equal([Green, Red, Red], stage.Colours(new(960, 200), new(960, 500), new(960, 700)));
    }

    [Fact]
    public void What_was_shown_long_ago_does_not_shine_through_at_the_edges()
    {
        // So many that no more of them find room: what comes later takes the place of what is hardly shown any more.
        const int Sheets = 4;
        const int BoxesASheet = 4;
        const int PicturesUntilForgotten = 310;
        var old = Enumerable.Range(0, Sheets * BoxesASheet).Select(static _ => Stage.Box(500, Colour.White, default)).ToArray();
        var late = Stage.Box(400, Colour.Hex("#F00"), default);
        late.Active = false;
        using var stage = new Stage(1920, 1080, [.. old, late]);
        stage.Colour(Middle);
        for (var i = 0; i < old.Length; i++)
        {
            old[i].Active = i % BoxesASheet == 0;
        }

        for (var i = 0; i < PicturesUntilForgotten; i++)
        {
            stage.Colour(Middle);
        }

        Array.ForEach(old, static box => box.Active = false);
        late.Active = true;
        stage.Colour(Middle);
        late.Scale = new(1.01f, 1.01f);
        late.Scale = new(1.013f, 1.013f);
        Assert.Equal([Red, Black], stage.Colours(Middle, new(960 + 203, 540)));
    }

    [Fact]
    public void A_part_beyond_the_edge_of_its_texture_shows_nothing_and_spoils_nothing()
    {
        using var texture = Texture.Blank(20, 20);
        var lost = new SpriteRenderer { Sprite = Sprite.Create(texture, new(30, 30, 50, 50)) };
        using var stage = new Stage(
            1920, 1080, Stage.Box(100, Colour.Hex("#F00"), default), new Node("Lost", lost, new SpriteCollider { Shown = lost }));
        Assert.Equal(Red, stage.Colour(Middle));
        Assert.Null(Pointer.ColliderAt(Middle));
    }

    [Fact]
    public void A_list_stays_sharp_while_it_moves()
    {
        var content = new UiNode("Content") { Children = { new UiNode("Panel", new Panel()) { Size = new(100, 100) } } };
        using var stage = new Stage(1920, 1080, new UiNode("List", new Canvas(), new ScrollView { Content = content }) { Children = { content } });
        foreach (var way in (float[])[0, 3.4f, 7.9f, 12.3f, 16.5f])
        {
            content.At = new(0, way);
            var column = stage.Colours([.. Enumerable.Range(0, 200).Select(y => new Vector2(960, 440 + y))]);
            Assert.Equal([Black, Green], column.Distinct().Order());
            Assert.Equal(100, column.Count(Green.Equals));
        }
    }

    [Fact]
    public void A_taken_picture_leaves_out_the_bars_of_a_window_with_another_shape()
    {
        using var stage = new Stage(900, 900, Stage.Box(2000, Colour.Hex("#F00"), default));
        Assert.Equal([Red, Red], stage.Colours(new(2, 2), new(1437, 1077)));
    }

    [Fact]
    public void A_picture_can_be_taken_after_the_window_has_lost_its_device()
    {
        using var stage = new Stage(960, 540, Stage.Box(100, Colour.Hex("#F00"), default));
        using (var device = new DeviceSurface(960, 540))
        {
            stage.Game.Pictures.Paint(device);
        }

        Assert.Equal(Red, stage.Colour(Middle));
    }

    private sealed class Panel : Drawing
    {
        protected internal override void Draw(Pen pen, Vector2 size) =>
            pen.Fill(Outline.Box(new(0, 0, size.X, size.Y)), Colour.Hex("#0F0"));
    }
}
