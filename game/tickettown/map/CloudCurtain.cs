using App.TicketTown.Map.Scripts;
using App.UI.Loading;
using Zerin.Engine;

namespace App.TicketTown.Map;

/// <summary>Two banks of clouds, under which the town lies until somebody comes.</summary>
internal sealed class CloudCurtain : Component
{
    private const float Closed = CloudBank.Width / 2 / Screen.PixelsPerUnit;
    private const float Aside = CloudBank.Width / Screen.PixelsPerUnit * 1.6f;

    private readonly Node _left = new("Left", new SpriteRenderer { Sprite = CloudBank.Draw(1), Order = TownOrder.Curtain });
    private readonly Node _right = new("Right", new SpriteRenderer { Sprite = CloudBank.Draw(-1), Order = TownOrder.Curtain });

    public required AnimationEvents Sounds { get; init; }

    public void Part()
    {
        Sounds.PlayIntroSound();
        _left.MoveLocalXTo(-Aside, CloudBank.SlideSeconds).Eased(Ease.CubicInOut);
        _right.MoveLocalXTo(Aside, CloudBank.SlideSeconds).Eased(Ease.CubicInOut);
    }

    protected override void OnCreate()
    {
        _left.SetParent(Node, keepWorld: false);
        _right.SetParent(Node, keepWorld: false);
        (_left.LocalPosition, _right.LocalPosition) = (new(-Closed, 0, 0), new(Closed, 0, 0));
    }
}
