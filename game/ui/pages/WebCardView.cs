using App.UI.Kit;
using Zerin.Engine;

namespace App.CoreServices.Webview;

/// <summary>
/// Writes the parts of a web page below each other, or says that it can't be had. A page that only tells something and has
/// one way on stands in the middle, and the companion brings it.
/// </summary>
internal sealed class WebCardView : Component
{
    private const float LinkHeight = 96;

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

    private void Show(WebPage page)
    {
        Title.Words = page.Title;
        while (Page.Content.ChildCount > 0)
        {
            Page.Content.Children[0].DestroyNow();
        }

        var isNotice = page.Parts.All(static part => part.Kind != WebPartKind.Link) && page.Parts.Count(static part => part.Kind == WebPartKind.Button) == 1;
        if (isNotice)
        {
            Page.Content.Children.Add(Companion());
        }

        foreach (var part in page.Parts)
        {
            Page.Content.Children.Add(Write(part, isNotice ? Anchors.Top : Anchors.TopLeft));
        }

        Page.Scroll.NormalisedPosition = System.Numerics.Vector2.UnitY;
    }

    private void Finish(bool success)
    {
        Waiting.Active = false;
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
        var text = new Text(words, size) { Words = words, Colour = colour, IsForReading = isForReading, Align = align };
        (text.Label.ShrinksToFit, text.Label.FitsHeight) = (false, true);
        return text;
    }

    private UiNode Write(WebPart part, Anchors side)
    {
        switch (part.Kind)
        {
            case WebPartKind.Button:
                var button = new PillButton(part.Text, 700) { Words = part.Text };
                button.Clicked += () => Card.Follow(part.Target);
                return new UiNode("Button row", new Row { FitsHeight = true, Align = side, Padding = new(0, 16, 0, 12) }) { Children = { button } };
            case WebPartKind.Link:
                var link = Line(part.Text, TypeSize.SmallestWord, Palette.SkyLip, side);
                (link.Label.FitsHeight, link.Label.TakesPointer) = (false, true);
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
