/*
 * Counts the pictures a PaintedWindow receives over a known number of steps, sixty of which make a
 * second of game time. Each test loads a small scene, lets it settle, notes the count, steps on
 * and compares the difference. Between them they cover a scene at rest, a halved drawing rate, the
 * slowing down when nobody touches anything, and the memory that drawing takes.
 */
using System.Numerics;

namespace Zerin.Engine.Tests;

/// <summary>How often the window gets a new picture.</summary>
public class DrawingRateTests
{
    /// <summary>
    /// xUnit makes a new instance of the class for each test, so each count starts afresh.
    /// </summary>
    private readonly PaintedWindow _window = new();

    [Fact]
    public void A_scene_at_rest_is_not_drawn_again()
    {
        using var driver = new GameDriver(devices => devices with { Window = _window });
        var box = Stage.Box(100, Colour.White, default);
        Scene.Register("Stage", () => [box]);
        Scene.Load("Stage");
        driver.Step(10);
        // The first ten steps take in the pictures that loading causes; from here on nothing
        // changes any more.
        var atFirst = _window.Pictures;
        driver.Step(60);
        Assert.Equal(atFirst, _window.Pictures);

        box.ScaleTo(3, 0.2f);
        driver.Step(30);
        var afterMoving = _window.Pictures;
        // 0.2 seconds are 12 steps with a new size in each. The upper bound leaves room for a few
        // more pictures but lies well below the 30 steps taken.
        Assert.InRange(afterMoving - atFirst, 12, 20);
        driver.Step(60);
        Assert.Equal(afterMoving, _window.Pictures);
    }

    [Fact]
    public void Pictures_that_follow_each_other_take_no_new_memory()
    {
        using var driver = new GameDriver(devices => devices with { Window = _window });
        var hole = new UiNode("Hole", new Clip { Radius = 0.2f }) { Size = new(0.9f) };
        // The box is masked by a clip that is its sibling in the sorting group, so the scene
        // covers masks as well as particles, nested clips, text and a focused field.
        var box = Stage.Box(100, Colour.White, default, box => box.Mask = hole.Get<Clip>());
        var field = new TextField { Label = new Label() };
        Scene.Register("Stage", () =>
        [
            new Node("Group", new SortingGroup()) { Children = { box, hole } },
            new Node("Snow", new Particles { Sprites = [Stage.Box(9, Colour.White)], Duration = 1, Loops = true }),
            new UiNode("Hud", new Canvas(), new Row())
            {
                Children =
                {
                    new UiNode("Cut", new Clip { Radius = 9 }) { Children = { new UiNode("Text", new Label { Text = "Hello" }) } },
                    new UiNode("Button", new Image { Sprite = Stage.Box(50, Colour.White) }, new Button()),
                    new UiNode("Name", field) { Children = { new UiNode("Typed", field.Label) } },
                },
            },
        ]);
        Scene.Load("Stage");
        // What is set up once is made in these steps, before the measurement, which allows not a
        // single byte.
        driver.Step(2);
        field.TakeFocus();
        Assert.Equal(0, Memory.TakenBy(Play));

        void Play()
        {
            for (var i = 0; i < 200; i++)
            {
                // A new angle in each round keeps the scene from being at rest. The game is
                // stepped and drawn directly, so the driver's own work around a step is not
                // measured.
                box.Angle++;
                driver.Game.Step();
                driver.Game.Draw();
            }
        }
    }

    [Fact]
    public void Half_the_drawing_rate_draws_every_other_step()
    {
        using var driver = new GameDriver(devices => devices with { Window = _window });
        Display.DrawingRate = 30;
        var box = Stage.Box(100, Colour.White, default);
        Scene.Register("Stage", () => [box]);
        Scene.Load("Stage");
        driver.Step(10);
        // The move lasts 120 steps and 60 are counted, so each of them has something new to show
        // and only the rate holds pictures back.
        box.MoveTo(new(5, 0, 0), 2).Eased(Ease.Linear);
        var before = _window.Pictures;
        driver.Step(60);
        Assert.Equal(30, _window.Pictures - before);
    }

    [Fact]
    public void The_longer_nobody_touches_anything_the_fewer_pictures_are_drawn()
    {
        using var driver = new GameDriver(devices => devices with { Window = _window });
        var box = Stage.Box(100, Colour.White, default);
        Scene.Register("Stage", () => [box]);
        Scene.Load("Stage");
        // Must outlast the whole test, about 380 seconds; once the box rests, no pictures would
        // come for another reason.
        box.MoveTo(new(5, 0, 0), 600).Eased(Ease.Linear);
        // The waits add up, with a second of counting after each: the counted seconds begin 1, 13,
        // 74 and 375 seconds after the start.
        Assert.Equal(60, PicturesInSecondAfter(1));
        Assert.Equal(30, PicturesInSecondAfter(11));
        Assert.Equal(10, PicturesInSecondAfter(60));
        Assert.Equal(1, PicturesInSecondAfter(300));

        var before = _window.Pictures;
        // At one picture a second a resize could wait up to 60 steps, but it has to show in the
        // very next one. The click then brings back the full rate.
        _window.Resize(1280, 720, fullScreen: false);
        driver.Step();
        Assert.Equal(before + 1, _window.Pictures);
        driver.Click(new Vector2(1, 1));
        Assert.Equal(60, PicturesInSecondAfter(1));

        int PicturesInSecondAfter(int seconds)
        {
            driver.Step(seconds * 60);
            var first = _window.Pictures;
            driver.Step(60);
            return _window.Pictures - first;
        }
    }

    [Fact]
    public void What_is_listened_to_keeps_its_pace_and_paper_turns_at_full_speed()
    {
        using var driver = new GameDriver(devices => devices with { Window = _window });
        var paper = new BentPicture(new(9, 9), 2);
        Scene.Register("Stage", () => [new Node("Book", paper)]);
        Scene.Load("Stage");
        Display.StaysAwake = true;
        // Far beyond the 375 seconds after which the test above gets one picture a second; staying
        // awake keeps it at 30.
        driver.Step(400 * 60);
        Assert.Equal(30, PicturesWhile(static _ => Picture.Changed()));
        // The strips depend on i, so the paper has another shape in each step, and this lifts the
        // rate from 30 to 60.
        Assert.Equal(60, PicturesWhile(i => paper.Show(null, null, [new(false, 0, new(0, 0, i, 9), 1), new(false, 1, new(i, 0, 9, 9), 1)])));

        int PicturesWhile(Action<int> move)
        {
            var before = _window.Pictures;
            for (var i = 0; i < 60; i++)
            {
                move(i);
                driver.Step();
            }

            return _window.Pictures - before;
        }
    }
}
