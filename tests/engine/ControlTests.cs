/*
 * Builds small pages of controls, works them with clicks, drags, the wheel and keys, and checks
 * their values and events. Show puts the nodes on a canvas, loads it as a scene and steps the
 * game, so it comes before the first input. Listeners write into one list, whose order and length
 * tell what was raised and how often. Where several inputs must fall into one step, a test adds
 * them to the game's Input directly and steps afterwards.
 */
using System.Numerics;

namespace Zerin.Engine.Tests;

public sealed class ControlTests : IDisposable
{
    private readonly GameDriver _game = new();
    private readonly List<string> _heard = [];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_button_tells_its_listeners_in_order_and_one_that_fails_stops_no_other()
    {
        var button = new Button();
        button.Clicked += () => _heard.Add("first");
        // Must neither keep the last listener from its turn nor vanish: it ends up as the one
        // logged error.
        button.Clicked += () => throw new InvalidOperationException("broken");
        button.Clicked += () => _heard.Add("last");
        Show(new UiNode("button", button));
        _game.Click("button");
        _game.Step();
        Assert.Equal(["first", "last"], _heard);
        Assert.Single(_game.Errors);
    }

    [Fact]
    public void A_group_that_is_switched_off_refuses_all_taps_below()
    {
        var button = new Button();
        button.Clicked += () => _heard.Add("click");
        var group = new CanvasGroup { Interactable = false };
        Show(new UiNode("group", group) { Children = { new UiNode("button", button) } });

        // Nothing was set on the button itself; its state follows from the group above it.
        Assert.Equal(ControlState.Disabled, button.State);
        _game.Click("button");
        Assert.Empty(_heard);
        group.Interactable = true;
        _game.Click("button");
        Assert.Equal(["click"], _heard);
    }

    [Fact]
    public void Toggles_of_a_group_switch_each_other_off()
    {
        var group = new ToggleGroup();
        var (cat, dog) = (new Toggle { Group = group, IsOn = true }, new Toggle { Group = group });
        cat.Changed += isOn => _heard.Add($"cat {isOn}");
        dog.Changed += isOn => _heard.Add($"dog {isOn}");
        Show(new UiNode("cat", cat) { At = new(-200, 0) }, new UiNode("dog", dog));
        _game.Click("dog");
        // The dog is on already, and a tap does not switch off the chosen toggle of a group, so no
        // event follows.
        _game.Click("dog");
        Assert.Equal(["cat False", "dog True"], _heard);

        cat.SetSilently(true);
        // The silent change moves the group's choice to the cat, but the list still holds only the
        // two earlier events.
        Assert.Equal((2, cat), (_heard.Count, group.Chosen));
    }

    [Fact]
    public void A_slider_follows_the_finger_in_whole_steps()
    {
        var handle = new UiNode("handle", new Image()) { Size = new(40, 40) };
        var slider = new Slider { Value = 8, Max = 10, WholeSteps = true, Handle = handle };
        slider.Changed += value => _heard.Add($"{value}");
        Show(new UiNode("slider", slider) { Size = new(1000, 40), Children = { handle } });
        // The slider is 1000 wide around 960, so it begins at 460, and 8 of 10 puts the handle at
        // 460 + 800.
        Assert.Equal(1260, GameDriver.PlaceOf(handle).X, 1f);

        // The press is 15 beside the middle of a handle 40 wide, so it takes hold of the handle,
        // and the value stays 8.
        _game.Press(GameDriver.PlaceOf(handle) + new Vector2(15, 0));
        Assert.Empty(_heard);
        // Close to the middle of the slider, which gives 5 in whole steps. The next move goes far
        // beyond the left end and is held at 0.
        _game.Move(new Vector2(975, 540));
        _game.Move(new Vector2(0, 0));
        _game.Release();
        Assert.Equal(["5", "0"], _heard);
        slider.SetSilently(3);
        // The silent change told nobody, and setting the value it already has tells nobody either.
        slider.Value = 3;
        Assert.Equal(2, _heard.Count);
    }

    [Fact]
    public void The_filled_part_of_a_slider_is_drawn_once_for_all_values()
    {
        var filled = new CountedDrawing();
        var part = new UiNode("filled", filled) { Anchors = Anchors.Fill };
        var slider = new Slider { FilledPart = part };
        Show(new UiNode("slider", slider) { Size = new(676, 28), Children = { part } });
        // Eight values from 0 to 1, each shown in a picture. The filled part changes with them,
        // yet its Draw may be called only once.
        for (var value = 0; value <= 7; value++)
        {
            slider.Value = value / 7f;
            _game.Step();
            _game.TakePicture().Dispose();
        }

        Assert.Equal(1, filled.Count);
    }

    [Fact]
    public void A_thrown_list_glides_and_comes_back_from_beyond_its_end()
    {
        var (list, scroll) = List();
        Show(list);
        // The top of the list is 1 and its end is 0.
        Assert.Equal(new(0, 1), scroll.NormalisedPosition);
        _game.Drag(new Vector2(960, 400), new Vector2(960, 640));
        // Taken right at the release, so any further fall comes from the glide alone.
        var released = scroll.NormalisedPosition.Y;
        _game.Run(0.3);
        Assert.True(scroll.NormalisedPosition.Y < released - 0.02f);

        _game.Run(3);
        scroll.NormalisedPosition = new(0, 0);
        _game.Press(new Vector2(960, 400));
        _game.Move(new Vector2(960, 420));
        _game.Move(new Vector2(960, 700));
        // Below 0 is beyond the end. The list has 600 to scroll, so a finger that moves 300 would
        // bring it to -0.5 if the list did not hold back.
        Assert.InRange(scroll.NormalisedPosition.Y, -0.2f, -0.02f);
        _game.Release();
        _game.Run(2);
        Assert.Equal(0, scroll.NormalisedPosition.Y, 0.001f);
        // Exactly zero, so the list has come to rest and does not creep on.
        Assert.Equal(default, scroll.Velocity);
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public void Pieces_that_can_be_dragged_let_their_list_scroll_by_wheel_and_if_wanted_by_steep_drags(
        bool scrolls, bool isTaken)
    {
        var (list, scroll) = List(new Image(), new DragListener(_heard));
        scroll.ScrollsFromPieces = scrolls;
        Show(list);
        // The wheel acts on what lies under the pointer, so the pointer goes over the list first.
        _game.Move(new Vector2(960, 540));
        _game.TurnWheel(new(0, -1));
        _game.Run(1);
        var wheeled = scroll.NormalisedPosition.Y;
        Assert.InRange(wheeled, 0.5f, 0.95f);

        // Moves 20 sideways and 100 up, which is steep enough for the list to take the drag if it
        // may; otherwise the piece gets it.
        _game.Drag(new Vector2(960, 500), new Vector2(980, 600));
        Assert.Equal(isTaken, _heard.Contains("piece begin drag"));
        Assert.Equal(scrolls, scroll.NormalisedPosition.Y != wheeled);
        _heard.Clear();
        // With 260 sideways to 400 up the drag is no longer steep, so the piece gets it in both
        // cases.
        _game.Drag(new Vector2(960, 500), new Vector2(700, 900));
        Assert.Contains("piece begin drag", _heard);
    }

    [Fact]
    public void A_text_field_takes_letters_up_to_its_limit_and_ends_once()
    {
        var field = new TextField { Label = new Label(), MaxLength = 6 };
        field.Changed += text => _heard.Add(text);
        field.Ended += text => _heard.Add($"ended {text}");
        Show(new UiNode("name", field) { Size = new(400, 80), Children = { new UiNode("text", field.Label) } }, new UiNode("other", new Button()) { At = new(500, 0) });

        // No field has the focus yet, so this letter must go nowhere.
        _game.Type("x");
        _game.Click("name");
        _game.Type("Nguye");
        _game.Click(new Vector2(960, 900)); // Who misses it goes on typing.
        _game.Type("\u0302\u0303"); // Both marks of one letter, typed by accent keys.
        // Five letters are there and six are allowed, so the n gets in and the rest is dropped.
        _game.Type("nabc");
        _game.Type("\u0303"); // Needs no room.
        _game.Key(Key.Left);
        // The caret stands before the last letter, so this removes the e together with both its
        // marks.
        _game.Key(Key.Backspace);
        _game.Key(Key.Enter);
        // Enter has ended the field already, so leaving it now must not raise Ended again.
        _game.Click("other");
        Assert.Equal(["Nguye", "Nguyễ", "Nguyễn", "Nguyễñ", "Nguyñ", "ended Nguyñ"], _heard);

        _game.Click("name");
        _game.Click("other");
        // Entering and leaving without typing ends the field once more, which makes the seventh
        // entry, with no Changed before it.
        Assert.Equal("ended Nguyñ", _heard[^1]);
        Assert.Equal(7, _heard.Count);
    }

    [Fact]
    public void What_was_copied_is_pasted_at_the_caret_and_its_lines_become_one()
    {
        var field = new TextField { Label = new Label(), MaxLength = 12 };
        Show(new UiNode("numbers", field) { Size = new(400, 80), Children = { new UiNode("text", field.Label) } });
        // Becomes "2300, 3300": the break between the lines turns into a comma and a space, and
        // the one at the end is dropped. With the "1" and "!" around it that is exactly the 12
        // characters allowed.
        Application.CopyText("2300\r\n3300\n");
        _game.Click("numbers");
        _game.Type("1!");
        _game.Key(Key.Left);
        _game.Key(Key.Paste);
        Assert.Equal("12300, 3300!", field.Value);
        // The field is full, so pasting again changes nothing.
        _game.Key(Key.Paste);
        Assert.Equal("12300, 3300!", field.Value);
    }

    [Fact]
    public void Enter_leads_to_the_next_field_which_gets_only_what_is_typed_after_it()
    {
        var (first, next) = (new TextField { Label = new Label() }, new TextField { Label = new Label() });
        first.Ended += _ => next.TakeFocus();
        Show(new UiNode("first", first), new UiNode("next", next) { At = new(300, 0) });
        first.TakeFocus();
        // All three inputs wait for the same step, so the focus has to move between them: "Mia"
        // goes to the first field and "6" to the next.
        _game.Game.Input.AddText("Mia");
        _game.Game.Input.AddKey(Key.Enter, isDown: true);
        _game.Game.Input.AddText("6");
        _game.Step();
        Assert.Equal(("Mia", "6", true), (first.Value, next.Value, next.HasFocus));
    }

    [Fact]
    public void What_is_typed_just_before_a_press_is_in_the_field_when_the_press_ends_it()
    {
        var (answer, next) = (new TextField { Label = new Label() }, new TextField { Label = new Label() });
        answer.Ended += _heard.Add;
        Show(new UiNode("answer", answer), new UiNode("next", next) { At = new(300, 0), Children = { new UiNode("text", next.Label) } });
        answer.TakeFocus();
        _game.Game.Input.AddText("5");
        _game.Game.Input.AddText("6");
        // The press stands between the letters in the queue, so "5" and "6" must reach the answer
        // before it ends, and "7" the field that was pressed.
        _game.Game.Input.AddPress(GameDriver.PlaceOf(next.Node));
        _game.Game.Input.AddText("7");
        _game.Run(0.1);
        Assert.Equal(["56"], _heard);
        Assert.Equal(("56", "7"), (answer.Value, next.Value));
    }

    [Fact]
    public void A_drop_down_opens_its_list_chooses_and_closes_on_any_tap()
    {
        var dropDown = new DropDown { Options = ["small", "large"], Caption = new Label(), BuildList = Build };
        dropDown.Changed += value => _heard.Add($"{value}");
        Show(new UiNode("size", dropDown) { Children = { new UiNode("caption", dropDown.Caption) } });

        _game.Click("size");
        _game.Click("large");
        _game.Run(0.1);
        // The list is still closing, and a second tap on it must not choose again.
        _game.Click("large");
        _game.Run(0.3);
        Assert.Equal(("large", false, null), (dropDown.Caption.Text, dropDown.IsOpen, Scene.Find("list")));
        _game.Click("size");
        // A tap right after the opening leaves the list open; half a second later one in the
        // corner closes it.
        _game.Click(GameDriver.PlaceOf(dropDown.Node));
        Assert.True(dropDown.IsOpen);
        _game.Run(0.5);
        _game.Click(new Vector2(10, 10));
        Assert.False(dropDown.IsOpen);
        Assert.Equal(["1"], _heard);

        static UiNode Build(IReadOnlyList<string> options)
        {
            // The pivot at its top hangs the list from the lower edge of the drop-down.
            var list = new UiNode("list", new Column { FitsHeight = true }) { Anchors = Anchors.Bottom, Pivot = new(0.5f, 1) };
            // Each button is named after its option, which is how the test finds it. It has no
            // listener here, so turning its tap into a choice is left to the drop-down.
            list.Children.Add(options.Select(option => new UiNode(option, new Button())));
            return list;
        }
    }

    /// <summary>A view of 400 x 400 on one piece that is 1000 high.</summary>
    private static (UiNode List, ScrollView Scroll) List(params Component[] pieceComponents)
    {
        // Held at the top, so 600 of its height lie below the view at first.
        var content = new UiNode("content") { Anchors = Anchors.Top, Size = new(400, 1000) };
        content.Children.Add(new UiNode("piece", pieceComponents) { Anchors = Anchors.Fill });
        var scroll = new ScrollView { Content = content };
        return (new UiNode("list", scroll, new Clip()) { Size = new(400, 400), Children = { content } }, scroll);
    }

    private void Show(params Node[] nodes)
    {
        var canvas = new UiNode("canvas", new Canvas());
        canvas.Children.Add(nodes);
        // Hands over the very nodes the test made, so the test can read its own controls after
        // loading.
        Scene.Register("test", () => [canvas]);
        Scene.Load("test");
        _game.Step(3);
    }

    private sealed class CountedDrawing : Drawing
    {
        public int Count { get; private set; }

        /// <summary>
        /// Paints nothing and only counts how often a drawing is asked for.
        /// </summary>
        protected internal override void Draw(Pen pen, Vector2 size) => Count++;
    }
}
