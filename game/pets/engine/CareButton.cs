using System.Globalization;
using App.UI.Kit;
using App.Utilities;
using Zerin.Engine;

namespace App.Pets.Engine;

/// <summary>A kind of care: its picture, how much the pet needs it, and what it costs, unless it is free.</summary>
public sealed class CareButton : PressNode
{
    public const float Width = 232;

    private const float Height = 212;
    private const float LipHeight = 14;
    private const float Gap = 14;
    private const float RoomForPrice = 52;

    private readonly Text _cost = new("Cost", TypeSize.TicketsOnCard) { Align = TextAlign.Left, At = new(48, 0), Size = new(70, 60) };
    private readonly UiNode _ground;
    private readonly UiNode _price;
    private readonly Image _picture = new() { TakesPointer = false };

    public CareButton(string name, Colour ground) : base(name, LipHeight, Corner.Tile, new RolloverButton())
    {
        Size = new(Width, Height);
        _ground = new UiNode("Ground", new Plate { Radius = Corner.Picture, Fill = ground, TakesPointer = false })
        {
            Anchors = Anchors.Top,
            At = new(0, -Gap),
            Children = { new UiNode("Picture", _picture) { Size = new(98) } },
        };
        _price = new UiNode("Price") { Size = default, Children = { new UiNode("Ticket", new TicketDrawing()) { Size = new(64, 46), Angle = 8, At = new(-28, 0) }, _cost } };
        Face.Children.Add(_ground);
        Face.Children.Add(_price.PlacedAt(Anchors.Bottom, new(0, 34)));
        Cost = 0;
        Mood = new Image { TakesPointer = false };
        Children.Add(new UiNode("Mood", Mood) { Size = new(84) }.PlacedAt(Anchors.TopRight, new(-18, -14)));
    }

    /// <summary>Speaks when the mouse comes over it.</summary>
    public RolloverButton Rollover => (RolloverButton)Button;

    public Sprite? Picture
    {
        set => _picture.Sprite = value;
    }

    public int Cost
    {
        set
        {
            _cost.Words = value.ToString(CultureInfo.InvariantCulture);
            _price.Active = value > 0;
            _ground.Size = new(Width - (2 * Gap), Height - LipHeight - (2 * Gap) - (value > 0 ? RoomForPrice : 0));
        }
    }

    public Image Mood { get; }
}
