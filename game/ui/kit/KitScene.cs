/*
 * Builds one sample screen from the controls of the kit, filled with fixed values. Build hands out
 * a camera, a canvas with top bar, two panels and a row of cards, and last the popup as a node of
 * its own. Most controls only stand there, but some are wired together: a button opens the popup,
 * the slider moves the progress bar, and the tabs change the language. Whatever a handler uses is
 * made before the handler is attached, which sets the order inside the methods.
 */
using Localization.Scripts;
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>Everything of the kit on one screen, to look at and to play with.</summary>
public static class KitScene
{
    /// <summary>
    /// Width for which the samples are placed. The two panels take 880 and 920 and stand 36 from
    /// the edges, which leaves 48 between them; a wider panel has to fit into that.
    /// </summary>
    private const float Width = 1920;

    /// <summary>
    /// An iterator: nothing is built until the result is walked through, and walking through it
    /// twice builds two separate sets of nodes.
    /// </summary>
    public static IEnumerable<Node> Build()
    {
        var popup = SamplePopup();
        // Made here and not in Buttons, because its click handler needs the popup.
        var open = new PillButton("Open popup", 440) { Key = "kit_open_popup" };
        open.Clicked += () => popup.Active = true;

        // In a narrow window everything is smaller, as nothing here makes room for the rest.
        var height = Screen.Height * MathF.Max(1, Width / Screen.Width);
        yield return new Node("Camera", new Camera { Background = Palette.TintSky });
        // A window of 1280 by 720 gives a height of 720 * 1.5 = 1080, so the canvas is 1920 wide
        // and the panels fit. At 2560 by 1440 the factor stays at 1 and the height is 1440: the
        // samples keep their size and the gaps grow.
        yield return new UiNode("Kit", new Canvas { ReferenceHeight = height }, new Plate { Radius = 0, Fill = Ink.Down(0, height, Palette.TintSky, Palette.Cream) })
        {
            Children =
            {
                TopBar(),
                new Panel("Buttons", new(880, 540)) { Anchors = Anchors.TopLeft, At = new(36, -180), Fill = Palette.Cream, Radius = Corner.Panel, Children = { Buttons(open) } },
                new Panel("Inputs", new(920, 540)) { Anchors = Anchors.TopRight, At = new(-36, -180), Radius = Corner.Panel, Children = { Inputs() } },
                Cards(),
            },
        };
        // Stands beside the canvas and not in it, so the layout of the samples doesn't touch it.
        // It is inactive until the button is clicked.
        yield return popup;
    }

    /// <summary>
    /// Stretched along the upper edge, so its width is counted against the screen: -72 leaves 36
    /// free on either side, the same as the gap above.
    /// </summary>
    private static UiNode TopBar() => new("Top bar")
    {
        Anchors = Anchors.TopEdge,
        At = new(0, -36),
        Size = new(-72, 120),
        Children =
        {
            new RoundButton("Back", Icon.Back) { Anchors = Anchors.Left, Sound = UiSounds.Back },
            new NamePill("Title") { Key = "kit_title" },
            new UiNode("Right", new Row { Spacing = 20, FitsWidth = true })
            {
                // The width of 0 is only a start: FitsWidth lets the row grow with its children.
                // The height has to be given.
                Anchors = Anchors.Right,
                Size = new(0, 120),
                Children =
                {
                    new TicketCounter { Amount = 24 },
                    new RoundButton("Story") { Picture = "emoji_open-book", Children = { Badge.News().PlacedAt(Anchors.TopRight, new(-14, -14)) } },
                    new RoundButton("Menu", Icon.Menu),
                },
            },
        },
    };

    private static UiNode Buttons(UiNode open) => new UiNode("Rows", new Column { Spacing = 32 })
    {
        Children =
        {
            new UiNode("Round", new Row { Spacing = 24, FitsWidth = true })
            {
                Size = new(0, 196),
                Children =
                {
                    new RoundButton("Previous", Icon.Back, RoundButton.ArrowSize) { Tone = Tone.Sky },
                    new RoundButton("Again", Icon.Replay, RoundButton.ArrowSize) { Tone = Tone.Sky },
                    new RoundButton("Main", Icon.Check, RoundButton.MainSize) { Tone = Tone.Go },
                    new RoundButton("Play", Icon.Play, RoundButton.ArrowSize) { Tone = Tone.Sun },
                    new RoundButton("Locked", Icon.Lock, RoundButton.ArrowSize) { Interactable = false },
                },
            },
            new UiNode("Wide", new Row { Spacing = 24, FitsWidth = true })
            {
                Size = new(0, 116),
                Children = { open, new PillButton("Quiet", 320) { Key = "kit_cancel", Tone = Tone.Quiet } },
            },
        },
    }.Inset(0, 0, 0, 0);

    /// <summary>
    /// Wires the slider to the bar and the tabs to the language, then stacks everything in rows.
    /// </summary>
    private static UiNode Inputs()
    {
        var bar = new ProgressBar("Progress", 840);
        var slider = new SliderBar("Slider", 380) { Value = 0.6f };
        slider.Changed += share => bar.Share = share;
        // The slider got its 0.6 before the handler was attached, so the bar has to be given the
        // first value by hand.
        bar.Share = slider.Value;
        var name = new InputBox("Child name", 400);
        name.Field.Placeholder = "Mia";

        // The last tab shows the screen in another language.
        var tabs = new Tabs("Tabs", 840, "kit_sound", "kit_picture", "kit_language");
        // Pages count from zero, so 2 is the third tab; the other two both ask for English. The
        // handler doesn't wait for the change of language to finish.
        tabs.Changed += page => Loop.Forget(LocalizationSystem.ChangeToTargetLanguage(page == 2 ? "vi-vn" : "en-us"));
        return new UiNode("Rows", new Column { Spacing = 20 })
        {
            Children =
            {
                tabs,
                Pair(name, new Chooser("Month", 400) { Options = ["January", "February", "March", "April", "May", "June"] }),
                Pair(slider, new UiNode("Switches", new Row { Spacing = 24 }) { Size = new(400, 104), Children = { new Switch("On", isOn: true), new Switch("Off") } }),
                bar,
            },
        }.Inset(0, 0, 0, 0);
    }

    /// <summary>
    /// Two controls side by side. Two of 400 with the gap of 40 make 840, as wide as the tabs and
    /// the bar.
    /// </summary>
    private static UiNode Pair(UiNode left, UiNode right) =>
        new("Pair", new Row { Spacing = 40, FitsWidth = true }) { Size = new(0, 120), Children = { left, right } };

    private static UiNode Cards()
    {
        // Page counts from zero, so the second of the four dots is chosen.
        var dots = new PageDots("Pages", 4) { Page = 1 };
        return new UiNode("Cards", new Row { Spacing = 32, FitsWidth = true })
        {
            Anchors = Anchors.Bottom,
            At = new(0, 36),
            Size = new(0, 290),
            Children =
            {
                new WordCard("Book", "emoji_open-book", "book") { WasRight = true },
                new WordCard("House", "emoji_house", "house") { WasRight = false },
                new Bubble("Bubble", new(244, 236)) { Content = { Children = { new PictureBox("Picture", "emoji_hamster") { Size = new(150) } } } },
                new UiNode("Stars", new Column { Spacing = 30 })
                {
                    Size = new(300, 260),
                    Children = { new StarRow("Large", starSize: 96) { Won = 2 }, new StarRow("Small") { Won = 3 }, dots },
                },
                new CardButton("Present", new(232, 212)) { Face = { Children = { new PictureBox("Picture", "emoji_wrapped-gift") { Size = new(96) } } } },
            },
        };
    }

    /// <summary>
    /// Makes both buttons first, since they go into the popup, and attaches their handlers last,
    /// since those need the popup.
    /// </summary>
    private static Popup SamplePopup()
    {
        var close = new RoundButton("Close", Icon.Close, RoundButton.CloseSize) { Sound = "" };
        var ok = new PillButton("OK") { Key = "gate_ok", Anchors = Anchors.Bottom, At = new(0, 36), Sound = "" };
        // The braces after Panel add children to the panel the popup already has; they don't
        // replace it.
        var popup = new Popup("Popup", new(900, 600))
        {
            Active = false,
            CloseButton = close,
            Sign = new Badge("Lock", Icon.Lock, Tone.Brand, 168),
            Panel =
            {
                Children =
                {
                    new Text("Title", TypeSize.PanelTitle) { Key = "gate_title", Anchors = Anchors.Top, At = new(0, -92) },
                    new Text("Help", TypeSize.Help) { Key = "gate_help", IsForReading = true, Colour = Palette.SoftInk, Anchors = Anchors.Top, At = new(0, -172) },
                    new InputBox("Answer", 260, 144, 92) { At = new(0, -30) },
                    ok,
                },
            },
        };
        // Both buttons only hide the popup; what was typed is not looked at. A click can't wait
        // for Hide, so the task is let go, with a token that ties it to the run of the
        // application.
        close.Clicked += () => Loop.Forget(popup.Hide(Application.RunToken));
        ok.Clicked += () => Loop.Forget(popup.Hide(Application.RunToken));
        return popup;
    }
}
