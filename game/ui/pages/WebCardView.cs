using App.UI.Kit;
using Zerin.Engine;

namespace App.CoreServices.Webview;

/// <summary>Writes the parts of a web page below each other, or says that it can't be had.</summary>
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

        foreach (var part in page.Parts)
        {
            Page.Content.Children.Add(Write(part));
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

    private UiNode Write(WebPart part)
    {
        switch (part.Kind)
        {
            case WebPartKind.Button:
                var button = new PillButton(part.Text, 700) { Words = part.Text };
                button.Clicked += () => Card.Follow(part.Target);
                return new UiNode("Button row", new Row { FitsHeight = true, Align = Anchors.Left }) { Children = { button } };
            case WebPartKind.Link:
                var link = Line(part.Text, TypeSize.SmallestWord, Palette.SkyLip);
                (link.Label.FitsHeight, link.Label.TakesPointer) = (false, true);
                link.Size = new(0, LinkHeight);
                link.Add(new Button()).Clicked += () => Card.Follow(part.Target);
                return link;
            case WebPartKind.Heading:
                return Line(part.Text, TypeSize.Tickets, Palette.Ink, isForReading: false);
            default:
                return Line(part.Text, TypeSize.SmallestWord, Palette.Ink);
        }
    }

    private static Text Line(string words, float size, Colour colour, bool isForReading = true)
    {
        var text = new Text(words, size) { Words = words, Colour = colour, IsForReading = isForReading, Align = TextAlign.Left };
        (text.Label.ShrinksToFit, text.Label.FitsHeight) = (false, true);
        return text;
    }
}
