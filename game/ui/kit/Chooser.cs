/*
 * Builds a field with the chosen text and an arrow around a DropDown, which holds the options and
 * the choice; Options and Value only pass through to it. The DropDown gets BuildList as the maker
 * of its list: a scrolling column of Option rows, moved so that the choice is in view. An Option
 * itself only colours its ground and plays a sound.
 */
using Localization.Scripts;
using Zerin.Engine;

namespace App.UI.Kit;

/// <summary>One of several texts, from a list that opens on a press.</summary>
public sealed class Chooser : UiNode
{
    private const float Height = 112;
    private const float RowHeight = 100;
    private const float Padding = 36;

    // One that fades says that there are more.
    private const float MostRows = 5.9f;
    private const int RowsBeforeChosen = 2;

    public Chooser(string name, float width = 600) : base(name, new Plate { Radius = Corner.Field, LipHeight = 8, Shadow = Shadow.Card, BorderWidth = 3 })
    {
        Size = new(width, Height);
        var caption = new Label { FontSize = TypeSize.TicketsOnCard, Font = Fonts.Title, Colour = Palette.Ink, Align = TextAlign.Left, ShrinksToFit = true };
        DropDown = Add(new DropDown { Caption = caption, BuildList = BuildList });
        // The arrow's middle is 56 from the right edge and half its width is 26, so it reaches 82
        // inwards. The inset of 90 stops a long text 8 short of it; the 8 below keeps the text off
        // the lip.
        Children.Add(new UiNode("Chosen", caption).Inset(Padding, 0, Height - 22, 8));
        Children.Add(new UiNode("Arrow", new IconDrawing { Icon = Icon.Back, Colour = Palette.Sky })
        {
            Anchors = Anchors.Right,
            Pivot = new(0.5f, 0.5f),
            At = new(-Height / 2, 4),
            Size = new(52),
            Angle = 90,
        });
        // Sounds as the finger goes down; the other states pass in silence.
        DropDown.StateChanged += static state =>
        {
            if (state == ControlState.Pressed)
            {
                UiSounds.Play(UiSounds.Press);
            }
        };
    }

    public DropDown DropDown { get; }

    /// <summary>Where the list opens as long as nothing is chosen: most people look for what stands there.</summary>
    public int FirstSeen { get; init; }

    /// <summary>Texts of the game are written as <see cref="LocalizedString.Value"/>.</summary>
    public IReadOnlyList<string> Options
    {
        get => DropDown.Options;
        set => DropDown.Options = value;
    }

    /// <summary>
    /// Index into Options. For the place where the list opens, 0 counts as nothing chosen.
    /// </summary>
    public int Value
    {
        get => DropDown.Value;
        set => DropDown.Value = value;
    }

    private UiNode BuildList(IReadOnlyList<string> options)
    {
        // Four options give a list of four rows, twenty give one of 5.9 rows that scrolls.
        var (height, shownRows) = (RowHeight * options.Count, MathF.Min(options.Count, MostRows));
        var list = new ScrollList("Options", default) { Ground = Palette.Paper, Anchors = Anchors.Fill };
        list.Column.Spacing = 0;

        // Opens where the choice is, with some of its neighbours before it.
        list.Content.Size = new(0, height);
        // With 20 options the content is 2000 high and 590 of it is seen, so the offset ends at
        // 1410. Value 10 gives 800, two rows before the choice; Value 1 would give -100 and
        // becomes 0; Value 19 would give 1700 and becomes 1410. shownRows is at most the number of
        // options, so the upper bound doesn't fall below 0, which Math.Clamp would answer with an
        // exception.
        list.Content.At = new(0, Math.Clamp((Value > 0 ? Value - RowsBeforeChosen : FirstSeen) * RowHeight, 0, height - (RowHeight * shownRows)));
        for (var i = 0; i < options.Count; i++)
        {
            list.Content.Children.Add(new Option(options[i], isChosen: i == Value));
        }

        // The 24 added to the height makes up for the inset of 12 above and below, so that the
        // rows keep their full room.
        return new UiNode("List", new CanvasGroup(), new Plate { Radius = Corner.Field, Shadow = Shadow.Popup })
        {
            Anchors = Anchors.BottomEdge,
            Pivot = new(0.5f, 1),
            At = new(0, -12),
            Size = new(0, (RowHeight * shownRows) + 24),
            Children = { new UiNode("Inside") { Children = { list } }.Inset(12, 12, 12, 12) },
        };
    }

    private sealed class Option : UiNode
    {
        public Option(string words, bool isChosen) : base(words)
        {
            Size = new(0, RowHeight);
            var ground = Add(new Plate { Radius = Corner.Picture, Fill = Ground(isChosen, ControlState.Normal) });
            var button = Add(new Button());
            button.StateChanged += state => ground.Fill = Ground(isChosen, state);
            button.Clicked += static () => UiSounds.Play(UiSounds.Tab);
            var text = new Text("Words", TypeSize.TicketsOnCard) { Words = words, Align = TextAlign.Left };
            // With the list's own inset of 12 this makes 36, so the words line up with the caption
            // of the field.
            Children.Add(text.Inset(Padding - 12, 0, Padding - 12, 0));
        }

        /// <summary>
        /// The chosen row keeps its tint in every state; another row changes colour as soon as its
        /// state isn't Normal.
        /// </summary>
        private static Colour Ground(bool isChosen, ControlState state) =>
            isChosen ? Palette.TintSky : state == ControlState.Normal ? Palette.Paper : Palette.Field;
    }
}
