using System.Numerics;
using App.Services.Content;
using App.TicketTown.Map.Scripts;
using App.UI.Kit;
using Zerin.Engine;

namespace App.TicketTown.Map;

/// <summary>How a house looks: it comes nearer and shows its name when it is pointed at, and hops when it wants to be seen.</summary>
internal sealed class Building : Component, IPointerHover
{
    private const float HaloWidth = 9;
    private const float HopHeight = 0.22f;
    private const float HopSeconds = 0.22f;
    private const float PillHeight = 84;

    // The drawings stand on the point (250, 430) of 540 x 440.
    private static readonly Vector3 Middle = new(0.2f, 2.1f, 0);

    private readonly LoadedAssets _assets = new();
    private readonly SpriteRenderer _halo = new() { Alpha = 0 };
    private readonly SpriteRenderer _picture = new();
    private readonly SpriteRenderer _name = new() { Alpha = 0 };

    public required House House { get; init; }

    public required int Order { get; init; }

    /// <summary>Beside the door; null where nobody waits.</summary>
    public CharacterFigure? Host { get; init; }

    public TownPet? Pet { get; init; }

    public void OnPointerEnter(PointerEvent e) => Light(isOn: true);

    public void OnPointerExit(PointerEvent e) => Light(isOn: false);

    /// <summary>Shows that it can be tapped.</summary>
    public void Hop()
    {
        var ground = Node.LocalPosition.Y;
        Node.MoveLocalYTo(ground + HopHeight, HopSeconds).Eased(Ease.QuadOut)
            .OnComplete(() => Node.MoveLocalYTo(ground, HopSeconds).Eased(Ease.QuadIn));
        Greet();
    }

    protected override void OnCreate()
    {
        (_halo.Order, _picture.Order, _name.Order) = (Order, Order + 1, TownOrder.Names);
        _name.Sprite = DrawName();
        Place("Halo", _halo, Middle);
        Place("Picture", _picture, Middle);
        Place("Name", _name, new(0, -0.36f, 0));
        Loop.Forget(Show(Token));
    }

    protected override void OnDestroy() => _assets.Release();

    private async Task Show(CancellationToken ct)
    {
        _picture.Sprite = await _assets.Load<Sprite>(House.Picture, ct);
    }

    private void Place(string name, SpriteRenderer renderer, Vector3 place) =>
        new Node(name, renderer) { LocalPosition = place }.SetParent(Node, keepWorld: false);

    private void Light(bool isOn)
    {
        Node.Point(isOn);
        _halo.Sprite ??= _picture.Sprite is { } picture ? DrawHalo(picture) : null; // Most houses never need it.
        _halo.FadeTo(isOn ? 1 : 0, Motion.DimSeconds);
        _name.FadeTo(isOn ? 1 : 0, Motion.DimSeconds);
        if (isOn)
        {
            Greet();
        }
    }

    /// <summary>Whoever lives there is glad about a visit.</summary>
    private void Greet()
    {
        Host?.Play("wave");
        Pet?.Celebrate();
    }

    private static Sprite DrawHalo(Sprite picture) =>
        Sprite.Draw(picture.Size.X, picture.Size.Y, pen => pen.Halo(picture, new(0, 0, picture.Size.X, picture.Size.Y), HaloWidth, Colour.White));

    private Sprite DrawName()
    {
        var width = 76 + (House.Name.Length * 27);
        return Sprite.Draw(width, PillHeight, pen =>
        {
            var pill = Outline.Box(new(0, 0, width, PillHeight), PillHeight / 2);
            Shadow.Button.Draw(pen, pill);
            pen.Fill(pill, Palette.Paper);
            pen.Text(House.Name, Fonts.Title, TypeSize.TicketsOnCard, new(width / 2f, PillHeight / 2), Palette.Ink);
        });
    }
}
