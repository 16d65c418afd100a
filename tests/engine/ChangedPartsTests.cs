/*
 * Compares pictures painted bit by bit with pictures painted whole, after random changes, after
 * neighbours appear and after many tiny moves. The first test leaves the comparing to the driver
 * while it changes one thing a step. The other two paint a Stage into a MemorySurface and compare
 * the bytes themselves. They pass the same surface to each Paint, so that a later call builds on
 * what is already there.
 */
using System.Numerics;

namespace Zerin.Engine.Tests;

/// <summary>Only what has changed is drawn again. The driver compares the pictures with whole ones.</summary>
public class ChangedPartsTests
{
    private static readonly Sprite Ball = Sprite.Draw(90, 90, static pen =>
    {
        // The shadow makes the painted area larger than the circle, so a moved ball leaves more
        // behind than its own outline.
        pen.Shadow(Outline.Circle(new(45, 45), 40), 8, 12, Colour.Black);
        pen.Fill(Outline.Circle(new(45, 45), 40), Ink.Down(0, 90, Colour.Hex("#F00"), Colour.Hex("#08F8")));
    });

    [Fact]
    public void However_things_move_come_and_go_the_picture_is_whole()
    {
        // The fixed seed repeats the same changes in each run, so a failure can be looked into
        // again.
        var random = new Random(7);
        using var driver = new GameDriver(width: 500, height: 300) { ComparesPictures = true };
        var things = Enumerable.Range(0, 40).Select(_ => new Node("Ball", new SpriteRenderer { Sprite = Ball })).ToArray();
        var text = new Label { Text = "Hello", FontSize = 300 };
        var line = new Line { Points = [new(-4, -2), new(0, 3), new(4, -2)], Width = 0.4f, Colours = [Colour.White, Colour.Black] };
        var grey = new SpriteRenderer { Sprite = Ball, Size = new(5, 5) };
        var hole = new UiNode("Hole", new Clip { Radius = 1.5f }) { Size = new(4, 3) };
        // The hole is no parent of this ball but its sibling, and cuts it through Mask alone.
        // Moving either one therefore changes what is seen of the ball.
        var masked = new SpriteRenderer { Sprite = Ball, Size = new(9, 9), Mask = hole.Get<Clip>() };
        var card = new UiNode("Card", new Clip { Radius = 60 }, new Image { Sprite = Ball, KeepsAspect = false }) { Size = new(600, 400), Children = { new UiNode("Text", text) { Size = new(900, 300) } } };
        Scene.Register("Stage", () =>
        [
            new Node("Ground", new SpriteRenderer { Sprite = Stage.Box(1500, Colour.Hex("#9CF")), Order = -1 }),
            .. things,
            new Node("Grey", grey), new Node("Line", line),
            new Node("Group", new SortingGroup()) { Children = { new Node("Masked", masked), hole } },
            new UiNode("Hud", new Canvas()) { Children = { card } },
        ]);
        Scene.Load("Stage");
        for (var step = 0; step < 2000; step++)
        {
            Change(random.Next(12));
            driver.Step();
        }

        Assert.Empty(driver.Errors);

        void Change(int what)
        {
            // Chosen even when the change concerns another node; only cases 0 to 3 and the default
            // use it.
            var thing = things[random.Next(things.Length)];
            var renderer = thing.Need<SpriteRenderer>();
            switch (what)
            {
                case 0: thing.Active = !thing.Active; break;
                case 1: renderer.Order = random.Next(3); break;
                case 2: renderer.Alpha = random.NextSingle(); break;
                case 3: (thing.Angle, thing.Scale) = (random.Next(360), new(random.NextSingle() * 3)); break;
                case 4: grey.Material.SetFloat("_GrayscaleAmount", random.NextSingle()); break;
                case 5: grey.Material.SetFloat("_Arc2", random.Next(400)); break;
                case 6: line.Material.SetFloat("_Fill", random.NextSingle() * 1.2f); break;
                case 7: text.Text = random.Next(100).ToString(System.Globalization.CultureInfo.InvariantCulture); break;
                // Up to 1000 to each side and 550 up or down, in the units of the canvas.
                case 8: card.At = Somewhere() * 100; break;
                case 9: hole.LocalPosition = new(Somewhere(), 0); break;
                case 10: masked.Node.LocalPosition = new(Somewhere() / 2, 0); break;
                default: thing.LocalPosition = new(Somewhere(), 0); break;
            }
        }

        // Gives x from -10 to 10 and y from -5.5 to 5.5.
        Vector2 Somewhere() => new((random.NextSingle() * 20) - 10, (random.NextSingle() * 11) - 5.5f);
    }

    [Fact]
    public void What_comes_to_lie_beside_a_turned_picture_on_its_sheet_does_not_change_it()
    {
        var pictures = Enumerable.Range(0, 9).Select(Place).ToArray();
        using var stage = new Stage(1920, 1080, pictures);
        using var shown = new MemorySurface(1920, 1080);
        using var whole = new MemoryPage(1920, 1080);
        // Shows the five pictures with even numbers. The other four are switched on afterwards and
        // come to lie between them in the second Paint.
        stage.Game.Pictures.Paint(shown);
        Array.ForEach(pictures, static picture => picture.Active = true);
        stage.Game.Pictures.Paint(shown);
        // Paints the same state afresh on an empty page, as the measure for the surface that was
        // painted in two goes.
        shown.DrawWhole(whole);
        Assert.True(shown.Page.Picture.GetPixelSpan().SequenceEqual(whole.Picture.GetPixelSpan()));

        // Each reaches to its very edge, and beyond. Half of them come later.
        static Node Place(int i)
        {
            // The white square overshoots the picture on all sides, so its edge pixels are full
            // and anything taken over from a neighbour would show. The widths from 60 to 68 make
            // nine different pictures.
            var full = Sprite.FromSvg($"<svg xmlns='http://www.w3.org/2000/svg' width='{60 + i}' height='60'><rect x='-9' y='-9' width='99' height='99' fill='#fff'/></svg>");
            return new("Picture", new SpriteRenderer { Sprite = full }) { LocalPosition = new((i * 2) - 8, 0, 0), Angle = 30, Active = i % 2 == 0 };
        }
    }

    [Fact]
    public void Steps_too_small_to_be_seen_lead_to_the_same_place()
    {
        var cloud = new Node("Cloud", new SpriteRenderer { Sprite = Ball, Order = 1 });
        using var stage = new Stage(480, 270, Stage.Box(2000, Colour.Hex("#9CF"), default), cloud);
        using var shown = new MemorySurface(480, 270);
        // Adds up to nearly 2 units and 99.8 degrees, though one step alone is hardly visible.
        for (var i = 0; i < 998; i++)
        {
            cloud.LocalPosition += new Vector3(0.002f, 0, 0);
            cloud.Angle += 0.1f;
            stage.Game.Pictures.Paint(shown);
        }

        // A new surface holds nothing from before, so this shows the cloud just where it ended.
        using var exact = new MemorySurface(480, 270);
        stage.Game.Pictures.Paint(exact);
        var difference = shown.Page.Picture.GetPixelSpan().ToArray().Zip(exact.Page.Picture.GetPixelSpan().ToArray(), static (a, b) => Math.Abs(a - b)).Max();
        // Small errors are allowed but must not pile up over the 998 steps. An exact match fails
        // too, as the test expects a trace of the steps that were passed over.
        Assert.InRange(difference, 1, 80);
    }
}
