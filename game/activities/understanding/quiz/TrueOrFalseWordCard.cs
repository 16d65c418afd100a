using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.TrueOrFalse.Scripts;

/// <summary>A card with the picture that is asked about.</summary>
internal sealed class TrueOrFalseWordCard : UiNode
{
    public static readonly Vector2 CardSize = new(440, 470);

    private const float Border = 22;
    private const float Rim = 14;
    private const float PictureSize = 326;
    private const float WaitingAngle = 6;
    private const float UprightSeconds = WaitingAngle / 24;
    private const float LeaveSeconds = 0.9f;
    private const float LeaveAngle = -150;

    private static readonly Vector2 OffScreen = new(1900, 420);

    private readonly Plate _frame = new() { Radius = Corner.Tile, Shadow = Shadow.Tile, TakesPointer = false };
    private readonly Plate _ground = new() { Radius = Corner.Tile - Border, TakesPointer = false };

    /// <param name="isWaiting">Lies askew below the others.</param>
    public TrueOrFalseWordCard(Sprite? picture, int card, bool isWaiting) : base("Card")
    {
        Size = CardSize;
        Add(_frame);
        Children.Add(new UiNode("Ground", _ground).Inset(Border, Border, Border, Border));
        const float Inside = Border + Rim;
        Children.Add(new UiNode("Backing", new Plate { Radius = Corner.Tile - Inside, Fill = Palette.TintSky, TakesPointer = false }).Inset(Inside, Inside, Inside, Inside));
        Children.Add(new UiNode("Picture", new Image { Sprite = picture, TakesPointer = false }) { Size = new(PictureSize) });
        (_frame.Fill, _ground.Fill) = TrueOrFalseCardColors.Of(card);
        Angle = isWaiting ? WaitingAngle : 0;
    }

    public void TurnUpright() => this.TurnTo(0, UprightSeconds).Eased(Ease.BackOut);

    /// <summary>Flies off, spinning, and is gone.</summary>
    public async Task Leave(CancellationToken ct)
    {
        this.TurnTo(LeaveAngle, LeaveSeconds).Eased(Ease.QuadIn);
        await this.SlideTo(At + OffScreen, LeaveSeconds).Eased(Ease.QuadIn).Ended.WaitAsync(ct);
        Destroy();
    }
}
