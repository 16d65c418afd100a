using System.Numerics;

namespace Zerin.Engine.Tests;

public sealed class PointerTests : IDisposable
{
    private static readonly Vector2 Middle = new(960, 540);

    private readonly GameDriver _game = new();
    private readonly List<string> _heard = [];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_tap_between_two_steps_is_a_press_in_one_and_a_release_in_the_next()
    {
        Show(Collider("ball"));
        _game.Game.Input.AddPress(Middle);
        _game.Game.Input.AddRelease(Middle);

        _game.Step();
        Assert.Equal((true, true, false), (Pointer.WentDown, Pointer.IsHeld, Pointer.WentUp));
        _game.Step();
        Assert.Equal((false, false, true), (Pointer.WentDown, Pointer.IsHeld, Pointer.WentUp));
        _game.Step();
        Assert.False(Pointer.WentUp);
        Assert.Equal(["ball enter", "ball down", "ball up", "ball click"], _heard);
    }

    [Fact]
    public void A_press_is_felt_where_it_happened_however_far_the_finger_has_moved_since()
    {
        Show(Collider("ball"));
        _game.Game.Input.AddPress(Middle);
        _game.Game.Input.AddMove(new(100, 100));
        _game.Game.Input.AddRelease(new(100, 100));
        _game.Step(3);

        Assert.Equal(["ball enter", "ball down", "ball exit", "ball up"], _heard);
    }

    [Fact]
    public void Nothing_stays_held_when_the_window_loses_the_keyboard()
    {
        Show(Collider("ball"));
        _game.Press(Middle);
        _game.Game.Input.AddKey(Key.Space, isDown: true);
        _game.Focus(false);

        Assert.False(Pointer.IsHeld || Keyboard.IsHeld(Key.Space));
        Assert.Equal(["ball enter", "ball down", "ball up"], _heard);
    }

    [Fact]
    public void A_second_finger_leaves_the_first_alone()
    {
        Show(Collider("ball"));
        _game.Game.Input.AddPress(Middle, finger: 7);
        _game.Game.Input.AddPress(new(10, 10), finger: 8);
        _game.Game.Input.AddRelease(new(10, 10), finger: 8);
        _game.Step(2);
        Assert.Equal(2, Pointer.Touches.Count);
        _game.Step(2);

        Assert.Equal((true, Middle), (Pointer.IsHeld, Pointer.Position));
        _game.Game.Input.AddRelease(Middle, finger: 7);
        _game.Step(2);
        // A finger that lifts leaves what it touched, but only after its tap.
        Assert.Equal(["ball enter", "ball down", "ball up", "ball click", "ball exit"], _heard);
    }

    [Theory]
    [InlineData(400, 0, 1)]
    [InlineData(0, 0, 1)] // Whatever lies at the edge.
    [InlineData(960, 0, 0)] // It holds another ball.
    [InlineData(960, 1.5, 1)]
    [InlineData(960, 1.5, 0, 50)] // It carries it.
    public void A_palm_that_only_rests_gives_way_to_a_finger_or_the_mouse(float x, double seconds, int clicks, float way = 0)
    {
        Show(Collider("ball", new(5, 0, 0)), Collider("other"), Collider("edge", new(-9.6f, 0, 0)));
        _game.Press(new(x, 540), finger: 7);
        _game.Move(new(x + way, 540), finger: 7);
        _game.Run(seconds);
        _game.Game.Input.AddPress(Middle + new Vector2(500, 0));
        _game.Game.Input.AddRelease(Middle + new Vector2(500, 0));
        _game.Step(5);
        _game.Release(new(x, 540), finger: 7);
        Assert.Equal(clicks, _heard.Count(static what => what == "ball click"));
        Assert.Equal(clicks == 0, _heard.Contains("other click"));
    }

    /// <summary>A table, a film, the dim ground of a popup, all of which answer taps themselves; or a figure beside the button.</summary>
    [Theory]
    [InlineData(1920, 960, 900)]
    [InlineData(1920, 960, 900, 60)] // A palm rolls.
    [InlineData(1920, 700, 100)]
    [InlineData(200, 700, 600)]
    public void Wherever_a_hand_lies_a_button_answers_the_first_tap(float width, float x, float y, float roll = 0)
    {
        var (ground, button) = (new Touchable(), new Button { LeadsAway = width == 1920 });
        ground.Tapped += _ => _heard.Add("ground");
        button.Clicked += () => _heard.Add("click");
        ShowOnCanvas(new UiNode("all")
        {
            Anchors = Anchors.Fill,
            Children = { new UiNode("ground", new Image(), ground) { Anchors = Anchors.BottomLeft, At = new(width == 1920 ? 0 : 600, 0), Size = new(width, 1080) }, new UiNode("button", new Image(), button) { Size = new(200) } },
        });
        for (var finger = 7; finger < 10; finger++)
        {
            _game.Press(new(x - ((finger - 7) * 40), y), finger);
        }

        _game.Move(new(x + roll, y), finger: 7);
        _game.Press(Middle, finger: 10);
        _game.Step(6);
        _game.Release(Middle, finger: 10);
        _game.Step(3);
        Assert.Equal(["click"], _heard);
        for (var finger = 7; finger < 10; finger++)
        {
            _game.Release(new(x, y), finger);
        }

        _game.Step(3);
        Assert.Equal(["click"], _heard);
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(true, true)]
    [InlineData(false, false)]
    [InlineData(false, true, true)] // It was no thumb: a hand lies on the answer, and its finger taps.
    [InlineData(true, false, true, 760)] // The whole hand taps.
    public void Who_taps_an_answer_stays_when_a_thumb_brushes_the_way_out(bool isThumbFirst, bool liftsThumbFirst, bool leaves = false, float height = 300)
    {
        var (answer, back) = (new Touchable(), new Button { LeadsAway = true });
        answer.Tapped += _ => _heard.Add("answer");
        back.Clicked += () => _heard.Add("back");
        ShowOnCanvas(new UiNode("all", new Image())
        {
            Anchors = Anchors.Fill,
            Children =
            {
                new UiNode("answer", new Image(), answer) { Anchors = Anchors.BottomLeft, At = new(0, height - 100), Size = new(200) },
                new UiNode("back", new Image(), back) { Anchors = Anchors.TopLeft, Size = new(200) },
            },
        });
        var (finger, thumb) = ((Place: new Vector2(100, height), Number: 7), (Place: new Vector2(100, 980), Number: 8));
        var (first, second) = isThumbFirst ? (thumb, finger) : (finger, thumb);
        _game.Press(first.Place, first.Number);
        _game.Press(second.Place, second.Number);
        (first, second) = liftsThumbFirst ? (thumb, finger) : (finger, thumb);
        _game.Release(first.Place, first.Number);
        _game.Step(3);
        _game.Release(second.Place, second.Number);
        _game.Step(3);
        Assert.Equal([leaves ? "back" : "answer"], _heard);
    }

    [Theory]
    [InlineData(0, 300)]
    [InlineData(0.5, 300)]
    [InlineData(1.5, 0)]
    [InlineData(0, 0, true)] // The whole hand taps.
    [InlineData(0.5, 0, true, true)] // The hand lies down while its finger taps.
    public void Who_draws_stays_though_a_thumb_came_to_the_way_out_first_and_no_line_is_lost(
        double seconds, float length, bool leaves = false, bool liftsThumbFirst = false)
    {
        var (pen, thumb, end) = (new Pen(), new Vector2(100, 980), Middle - new Vector2(length, 0));
        ShowWayOut(pen);
        _game.Press(thumb, finger: 8);
        _game.Run(seconds);
        _game.Press(Middle, finger: 7);
        _game.Move(Vector2.Lerp(Middle, end, 0.5f), finger: 7);
        _game.Step(3);
        _game.Release(liftsThumbFirst ? thumb : end, finger: liftsThumbFirst ? 8 : 7);
        _game.Step(3);
        _game.Release(liftsThumbFirst ? end : thumb, finger: liftsThumbFirst ? 7 : 8);
        _game.Step(3);
        Assert.Equal(leaves ? ["back"] : [], _heard);
        Assert.Equal(leaves ? [] : [(Middle, end)], pen.Strokes);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1.5)]
    public void Who_taps_the_way_out_with_a_hand_on_the_paper_leaves(double seconds)
    {
        ShowWayOut(new Pen());
        _game.Press(Middle, finger: 7);
        _game.Run(seconds);
        _game.Press(new(100, 980), finger: 8);
        _game.Release(new(100, 980), finger: 8);
        _game.Step(3);
        Assert.Equal(["back"], _heard);
    }

    [Theory]
    [InlineData(true, 0.1)]
    [InlineData(true, 3)]
    [InlineData(true, 0.1, 1)] // The whole arm draws.
    [InlineData(true, 0.1, 0, true)]
    [InlineData(false, 0.1)]
    [InlineData(false, 3)] // It thinks for a while.
    [InlineData(false, 0.1, 1)]
    [InlineData(false, 0.1, 0, true)]
    public void Of_a_fingertip_and_its_hand_the_tip_draws_whichever_comes_first(bool isHandFirst, double seconds, float slide = 0, bool isTap = false)
    {
        var pen = new Pen();
        Show(new Node("pen", pen));
        var (tip, hand, way) = (Middle, Middle + new Vector2(200, -250), new Vector2(-300, 100));
        _game.Press(isHandFirst ? hand : tip, isHandFirst ? 7 : 8);
        _game.Run(seconds);
        _game.Press(isHandFirst ? tip : hand, isHandFirst ? 8 : 7);
        for (var part = 0f; part <= 1 && !isTap; part += 0.05f)
        {
            _game.Game.Input.AddMove(hand + (way * part * slide), finger: 7);
            _game.Move(tip + (way * part), finger: 8);
        }

        var end = isTap ? tip : tip + way;
        _game.Release(end, finger: 8);
        _game.Step(3);
        _game.Release(hand, finger: 7);
        Assert.Equal([(tip, end)], pen.Strokes);
    }

    [Fact]
    public void When_the_computer_finds_out_that_it_was_a_hand_the_fingertip_beside_it_draws()
    {
        var pen = new Pen();
        Show(new Node("pen", pen));
        _game.Press(Middle, finger: 7);
        _game.Press(new(700, 700), finger: 8);
        _game.Game.Input.AddCancel(finger: 7);
        _game.Step(3);
        _game.Move(new(710, 700), finger: 8);
        Assert.Equal([(new(700, 700), new(710, 700))], pen.Strokes);
    }

    [Fact]
    public void Who_has_taken_hold_of_something_may_wait_whatever_else_touches_the_glass()
    {
        Show();
        _game.Press(Middle, finger: 7);
        Pointer.Keep(alsoAtRest: true);
        _game.Run(seconds: 3);
        _game.Press(default, finger: 8);
        _game.Move(new(400, 400), finger: 8);
        _game.Release(new(400, 400), finger: 8);
        Assert.Equal((Middle, true), (Pointer.Position, Pointer.IsHeld));
    }

    [Fact]
    public void What_the_computer_takes_back_was_no_tap()
    {
        Show(Collider("ball"));
        _game.Press(Middle, finger: 7);
        _game.Game.Input.AddCancel(finger: 7);
        _game.Step(2);
        Assert.Equal(["ball enter", "ball down", "ball up", "ball exit"], _heard);
    }

    [Theory]
    [InlineData(0, 160, 2000, false)]
    [InlineData(0, 20, 2000, true)] // Small fingers slip.
    [InlineData(160, 0, 2000, true)] // Across.
    [InlineData(0, 160, 400, true)] // All of it can be seen.
    public void A_button_in_a_list_is_pressed_unless_the_finger_scrolls_the_list(float x, float y, float length, bool isPressed)
    {
        var (button, content) = ShowList(length, buttonHeight: 400);
        _game.Press(Middle);
        Assert.Equal(ControlState.Pressed, button.State);
        _game.Move(Middle + (new Vector2(x, y) / 2));
        _game.Move(Middle + new Vector2(x, y));
        Assert.Equal(isPressed, button.State == ControlState.Pressed);
        _game.Release();
        Assert.Equal(isPressed ? ["click"] : [], _heard);
        Assert.Equal(isPressed ? 0 : 130, content.At.Y, 20f);
    }

    [Fact]
    public void A_finger_that_rests_on_a_list_leaves_its_buttons_to_the_next_one_and_one_that_scrolls_keeps_it()
    {
        var (_, content) = ShowList(length: 2000, buttonHeight: 200);
        var gap = Middle - new Vector2(0, 150);
        _game.Press(gap, finger: 7);
        _game.Click(Middle + new Vector2(0, 100));
        _game.Step();
        Assert.Equal(["click"], _heard);

        _game.Release(gap, finger: 7);
        _game.Press(gap, finger: 7);
        _game.Move(gap + new Vector2(0, 50), finger: 7);
        _game.Press(Middle, finger: 8);
        _game.Move(gap + new Vector2(0, 130), finger: 7);
        Assert.Equal(100, content.At.Y, 20f);
    }

    [Fact]
    public void Something_dragged_by_itself_still_gets_its_click_before_the_drag_ends()
    {
        ShowOnCanvas(new UiNode("piece", new Image(), new DragListener(_heard)) { Size = new(300, 300) });
        _game.Press(Middle);
        _game.Move(Middle + new Vector2(15, 0)); // It may only have slipped.
        _game.Move(Middle + new Vector2(25, 0));
        _game.Release();

        Assert.Equal(
            ["piece enter", "piece down", "piece begin drag", "piece drag", "piece up", "piece click after drag", "piece end drag"],
            _heard);
    }

    [Theory]
    [InlineData(true, 0, null)]
    [InlineData(false, 1, "ball down")]
    public void A_picture_in_front_keeps_touches_from_the_world_unless_it_takes_none(bool takes, float alpha, string? expected)
    {
        Show(Collider("ball"), OnCanvas(new UiNode("veil", new Image { TakesPointer = takes, Alpha = alpha }) { Anchors = Anchors.Fill }));
        _game.Press(Middle);

        Assert.Equal(expected, _heard.Find(what => what.EndsWith("down", StringComparison.Ordinal)));
        Assert.Equal(takes, Pointer.IsOverUi);
        Assert.Equal(takes ? ["veil", "ball"] : ["ball"], Pointer.Hits.Select(static hit => hit.Node.Name));
        Assert.Equal(takes, Pointer.ColliderAt(Middle) is null);
    }

    [Fact]
    public void The_nearest_collider_is_touched_and_among_equals_the_one_drawn_last()
    {
        var far = Collider("far", new(0, 0, 5));
        var low = Collider("low");
        var high = Collider("high");
        low.Add(new SpriteRenderer { Order = 2 });
        high.Add(new SpriteRenderer { Order = 3 });
        var deaf = Collider("deaf", new(0, 0, -5));
        deaf.Layer = "Ignore Raycast";
        var off = Collider("off", new(0, 0, -5));
        off.Need<BoxCollider>().Enabled = false;
        Show(high, far, low, deaf, off);

        _game.Move(Middle);
        Assert.Equal([new(high, 3, 2), new(low, 2, 1), new(far, 0, 0)], Pointer.Hits);
        foreach (var nearest in new[] { high, low, far })
        {
            Assert.Equal(nearest, Pointer.Target);
            nearest.Active = false;
        }
    }

    [Fact]
    public void A_sprite_is_touched_where_it_can_be_seen()
    {
        var half = Sprite.Draw(200, 200, pen => pen.Fill(Outline.Box(new(0, 0, 100, 200)), Colour.White));
        var renderer = new SpriteRenderer { Sprite = half };
        var collider = new SpriteCollider { Shown = renderer };
        Show(new Node("half", renderer, collider) { Scale = new(2, 2) });
        Assert.Equal((true, false), (collider.Contains(new(-1.5f, 0)), collider.Contains(new(1.5f, 0))));
        renderer.FlipX = true;
        Assert.Equal((false, true), (collider.Contains(new(-1.5f, 0)), collider.Contains(new(1.5f, 0))));
    }

    [Fact]
    public void What_slides_under_a_resting_pointer_is_pointed_at()
    {
        var ball = Collider("ball", new(5, 0, 0));
        Show(ball);
        _game.Move(Middle);
        Assert.Empty(_heard);
        ball.Position = default;
        _game.Step(6);
        ball.Position = new(5, 0, 0);
        _game.Step(6);
        Assert.Equal(["ball enter", "ball exit"], _heard);
    }

    private Node Collider(string name, Vector3 place = default) =>
        new(name, new BoxCollider(), new Listener(_heard)) { LocalPosition = place };

    private (Button Button, UiNode Content) ShowList(float length, float buttonHeight)
    {
        var button = new Button();
        button.Clicked += () => _heard.Add("click");
        var content = new UiNode("content", new Image()) { Anchors = Anchors.Top, Size = new(400, length) };
        content.Children.Add(new UiNode("button", new Image(), button) { Anchors = Anchors.Top, Size = new(400, buttonHeight) });
        var view = new UiNode("list", new ScrollView { Content = content }) { Size = new(400, 400) };
        view.Children.Add(content);
        ShowOnCanvas(view);
        return (button, content);
    }

    private void ShowWayOut(Component beside)
    {
        var back = new Button { LeadsAway = true };
        back.Clicked += () => _heard.Add("back");
        Show(new Node("beside", beside), OnCanvas(new UiNode("back", new Image(), back) { Anchors = Anchors.TopLeft, Size = new(200) }));
    }

    private static UiNode OnCanvas(UiNode node)
    {
        var canvas = new UiNode("canvas", new Canvas());
        canvas.Children.Add(node);
        return canvas;
    }

    private void ShowOnCanvas(UiNode node) => Show(OnCanvas(node));

    private void Show(params Node[] roots)
    {
        Scene.Register("test", () => roots);
        Scene.Load("test");
        _game.Step(3);
    }

    /// <summary>Draws from where a finger comes down to where it lifts.</summary>
    private sealed class Pen : Component
    {
        private bool _draws;

        public List<(Vector2 From, Vector2 To)> Strokes { get; } = [];

        protected internal override void OnUpdate()
        {
            if (Pointer.WentDown)
            {
                _draws = !Pointer.IsOverUi;
            }

            if (!_draws)
            {
                return;
            }

            if (Pointer.WentDown)
            {
                Strokes.Add((Pointer.Position, Pointer.Position));
                Pointer.Keep();
            }
            else if (Pointer.OnlyLay)
            {
                Strokes.RemoveAt(Strokes.Count - 1);
            }
            else if (Pointer.IsHeld || Pointer.WentUp)
            {
                Strokes[^1] = (Strokes[^1].From, Pointer.Position);
            }
        }
    }
}
