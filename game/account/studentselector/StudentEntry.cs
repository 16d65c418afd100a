using App.Account.Children;
using App.UI.Kit;
using Zerin.Engine;

namespace App.StudentSelector.Scripts;

/// <summary>One child that can be chosen.</summary>
public sealed class StudentEntry : Component
{
    private const float LineWidth = 14;
    private const float SignSize = 96;

    private UiNode? _highlight;

    public void Initialize(string name, string profileUuid, ChildFace face, Action<StudentEntry, string> onClick)
    {
        var card = ChildCard.Build(name, face);
        card.Clicked += () => onClick(this, profileUuid);
        _highlight = new UiNode("Highlight")
        {
            Anchors = Anchors.Fill,
            Active = false,
            Children =
            {
                new UiNode("Line", new Plate { Radius = Corner.Tile + LineWidth, Fill = Colour.Clear, Border = Palette.Go, BorderWidth = LineWidth, TakesPointer = false })
                    .Inset(-LineWidth, -LineWidth, -LineWidth, -LineWidth),
                new Badge("Chosen", Icon.Check, Tone.Go, SignSize).PlacedAt(Anchors.TopRight, new(-6, -6)),
            },
        };
        card.Children.Add(_highlight);
        Node.Children.Add(card);
    }

    public void SetHighlight(bool active)
    {
        if (_highlight is not null)
        {
            _highlight.Active = active;
        }
    }
}
