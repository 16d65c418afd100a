/*
 * Turns the parts of a loaded page into controls and chooses whether page, waiting text or failure
 * is seen. When the card has a new page, Show clears the old controls and builds the new ones
 * through Write; Finish then sets what is visible, using the title that Show wrote. The fields,
 * the first send button and the send row belong to the current page and are reset together in
 * Show. Buttons and links hand their targets back to the card, and OnLateUpdate adds Enter and Tab
 * for forms.
 */
using App.UI.Kit;
using Zerin.Engine;

namespace App.UI.Pages;

/// <summary>
/// Writes the parts of a web page below each other, or says that it can't be had. A page that only tells something and has
/// one way on stands in the middle, and the companion brings it.
/// </summary>
internal sealed class WebCardView : Component
{
    private const float LinkHeight = 96;
    private const float LabelWidth = 300;
    /// <summary>
    /// With the label and the spacing of 24, a row takes 300 + 24 + 760 = 1084 of the page's 1096.
    /// </summary>
    private const float FieldWidth = 760;
    /// <summary>
    /// Two send buttons and the spacing of 24 fill the page's width exactly: 2 * 536 + 24 = 1096.
    /// </summary>
    private const float SendWidth = 536;

    /// <summary>
    /// In the order of the page, which Tab follows and in which the values are sent.
    /// </summary>
    private readonly List<(string Name, TextField Field)> _fields = [];
    /// <summary>
    /// The first send button of the page, which Enter clicks; null on a page without one.
    /// </summary>
    private PillButton? _send;
    private UiNode? _sendRow;

    public required WebCard Card { get; init; }
    public required Text Title { get; init; }

    /// <summary>Shown with pages that have a title.</summary>
    public required Node TitleBar { get; init; }
    public required ScrollList Page { get; init; }

    /// <summary>Shown until the first answer.</summary>
    public required Node Waiting { get; init; }

    /// <summary>Shown when there is no answer.</summary>
    public required Node Failure { get; init; }

    public void Retry()
    {
        Failure.Active = false;
        Waiting.Active = true;
        Card.Load(Card.Address);
    }

    protected override void OnCreate()
    {
        Failure.Active = false;
        TitleBar.Active = false;
        Card.PageChanged += Show;
        Card.PageFinished += Finish;
    }

    // After the fields, which take what was typed just before.
    protected override void OnLateUpdate()
    {
        // Without fields there is nothing to do, and the remainder below would divide by zero.
        // While a popup is open, its keys must not reach the form.
        if (_fields.Count == 0 || Popup.IsAnyOpen)
        {
            return;
        }

        if (Keyboard.WentDown(Key.Enter))
        {
            _send?.Button.Click();
        }
        else if (Keyboard.WentDown(Key.Tab))
        {
            // The last field leads back to the first. When none has the focus, FindIndex gives -1,
            // and (-1 + 1) % 3 = 0 picks the first as well.
            _fields[(_fields.FindIndex(static field => field.Field.HasFocus) + 1) % _fields.Count].Field.TakeFocus();
        }
    }

    private void Show(WebPage page)
    {
        Title.Words = page.Title;
        _fields.Clear();
        (_send, _sendRow) = (null, null);
        // The loop ends only because DestroyNow takes the child out at once; a delayed removal
        // would leave the count as it is.
        while (Page.Content.ChildCount > 0)
        {
            Page.Content.Children[0].DestroyNow();
        }

        // A heading, a text and one button make a notice. A link or a second button makes it an
        // ordinary page, and send buttons don't count as buttons here.
        var isNotice = page.Parts.All(static part => part.Kind != WebPartKind.Link) && page.Parts.Count(static part => part.Kind == WebPartKind.Button) == 1;
        if (isNotice)
        {
            Page.Content.Children.Add(Companion());
        }

        foreach (var part in page.Parts)
        {
            // All send buttons share one row. From the second on, Write returns the row that
            // already has a parent, and it must not be added again.
            if (Write(part, isNotice ? Anchors.Top : Anchors.TopLeft) is { Parent: null } written)
            {
                Page.Content.Children.Add(written);
            }
        }

        Page.Scroll.NormalisedPosition = System.Numerics.Vector2.UnitY;
        // Without fields the default tuple holds a null Field, hence the null check.
        _fields.FirstOrDefault().Field?.TakeFocus();
    }

    private void Finish(bool success)
    {
        Waiting.Active = false;
        // The success flag is not used. What counts is whether the page at hand belongs to the
        // address asked for, so an older page gives way to the failure message.
        Page.Active = Card.Page?.Address == Card.Address;
        Failure.Active = !Page.Active;
        TitleBar.Active = Page.Active && Title.Words.Length > 0;
    }

    private static UiNode Companion() => new("Companion row")
    {
        Size = new(0, 330),
        Children =
        {
            new UiNode("Shadow", new GroundShadow()) { Anchors = Anchors.Bottom, Size = new(220, 44) },
            new UiNode("Companion", new CharacterFigure { Animation = "WavingHello" }) { Size = new(280, 316) },
        },
    };

    private static Text Line(string words, float size, Colour colour, Anchors side, bool isForReading = true)
    {
        var align = side == Anchors.Top ? TextAlign.Centre : TextAlign.Left;
        // Long text keeps its size and grows in height instead of shrinking.
        var text = new Text(words, size) { Words = words, Colour = colour, IsForReading = isForReading, Align = align };
        (text.Label.ShrinksToFit, text.Label.FitsHeight) = (false, true);
        return text;
    }

    private static UiNode RowOf(Anchors side, params ReadOnlySpan<UiNode> controls)
    {
        var row = new UiNode("Row", new Row { FitsHeight = true, Align = side, Spacing = 24, Padding = new(0, 16, 0, 12) });
        foreach (var control in controls)
        {
            row.Children.Add(control);
        }

        return row;
    }

    private UiNode Write(WebPart part, Anchors side)
    {
        switch (part.Kind)
        {
            case WebPartKind.Button:
                var button = new PillButton(part.Text, 700) { Words = part.Text };
                button.Clicked += () => Card.Follow(part.Target);
                return RowOf(side, button);
            case WebPartKind.Field or WebPartKind.SecretField:
                var box = new InputBox(part.Name, FieldWidth, 104) { Field = { IsSecret = part.Kind == WebPartKind.SecretField } };
                box.Field.SetSilently(part.Value);
                _fields.Add((part.Name, box.Field));
                return RowOf(side, new Text("Label", TypeSize.SmallestWord) { Words = part.Text, IsForReading = true, Align = TextAlign.Left, Size = new(LabelWidth, 104) }, box);
            case WebPartKind.Send:
                // Read before _send is set below, so only the first send button gets the tone Go.
                var send = new PillButton(part.Text, SendWidth) { Words = part.Text, Tone = _send is null ? Tone.Go : Tone.Quiet };
                // The fields are read at the click, so the values are current and fields written
                // after this button are included.
                send.Clicked += () => Card.Send(part, _fields.Select(static field => KeyValuePair.Create(field.Name, field.Field.Value)));
                _send ??= send;
                _sendRow ??= RowOf(side);
                _sendRow.Children.Add(send);
                return _sendRow;
            case WebPartKind.Link:
                var link = Line(part.Text, TypeSize.SmallestWord, Palette.SkyLip, side);
                (link.Label.FitsHeight, link.Label.TakesPointer) = (false, true);
                // The label no longer fits its height to the text, so even a short link offers 96
                // to tap.
                link.Size = new(0, LinkHeight);
                link.Add(new Button()).Clicked += () => Card.Follow(part.Target);
                return link;
            case WebPartKind.Heading:
                return Line(part.Text, TypeSize.Tickets, Palette.Ink, side, isForReading: false);
            default:
                return Line(part.Text, TypeSize.SmallestWord, Palette.Ink, side);
        }
    }
}
