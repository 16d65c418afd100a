using App.UI.Kit;
using Zerin.Engine;

namespace App.Activities.Songs;

/// <summary>The song's name and picture in the sky, where nobody's head is, to be seen until somebody sings. Then the stage is free.</summary>
internal sealed class TitleCard : UiNode
{
    private const float CoverSize = 330;
    private const float Border = 14;
    private const float Gap = 12;
    private const float LeavesSeconds = 0.2f;

    private const float NameHeight = 96;
    private const float BesideName = 48;

    private readonly Text _title = new("Title", TypeSize.Name) { Anchors = Anchors.Fill, Size = default };
    private readonly UiNode _name = new("Name", new Plate { Radius = Plate.Pill, Fill = Palette.Cream, Shadow = Shadow.Tile }) { Anchors = Anchors.Top };
    private readonly Image _cover = new() { CornerRadius = Corner.Card };
    private float _until;

    public TitleCard() : base("Card")
    {
        Size = new(CoverSize, NameHeight + Gap + CoverSize);
        Children.Add(new UiNode("Cover", new Plate { Radius = Corner.Card + Border, Shadow = Shadow.Tile })
        {
            Anchors = Anchors.Bottom,
            Size = new(CoverSize),
            Children = { new UiNode("Picture", _cover) { Anchors = Anchors.Fill, Size = new(-2 * Border) } },
        });
        _name.Children.Add(_title);
        Children.Add(_name);
    }

    /// <param name="until">The second in which the first line comes.</param>
    public void Show(string title, Texture? cover, float until)
    {
        _title.Words = title;
        _name.Size = new(_title.Label.Measure().X + (2 * BesideName), NameHeight);
        _cover.Texture = cover;
        _until = until;
    }

    public void MoveTo(float seconds)
    {
        var share = Math.Clamp((_until - seconds) / LeavesSeconds, 0, 1);
        Active = share > 0;
        Scale = new(share);
    }
}
