using App.Loading;
using Zerin.Engine;

namespace App.TicketTown.Map.Scripts;

/// <summary>Two banks of clouds, under which the town lies until somebody comes, and again when it is left.</summary>
internal sealed class CloudCurtain : Component
{
    private readonly Node _left = new("Left", new SpriteRenderer { Sprite = CloudBank.Draw(1), Order = TownOrder.Curtain });
    private readonly Node _right = new("Right", new SpriteRenderer { Sprite = CloudBank.Draw(-1), Order = TownOrder.Curtain });

    public required AnimationEvents Sounds { get; init; }

    public void Part()
    {
        Sounds.PlayIntroSound();
        Slide(CloudBank.Width / Screen.PixelsPerUnit * 1.6f, Ease.CubicInOut);
    }

    public void Close()
    {
        Sounds.PlayOutroSound();
        Slide(CloudBank.Width / 2 / Screen.PixelsPerUnit, Ease.CubicOut);
    }

    protected override void OnCreate()
    {
        _left.SetParent(Node, keepWorld: false);
        _right.SetParent(Node, keepWorld: false);
        Put(CloudBank.Width / 2 / Screen.PixelsPerUnit);
    }

    private void Put(float x) => (_left.LocalPosition, _right.LocalPosition) = (new(-x, 0, 0), new(x, 0, 0));

    private void Slide(float x, Ease ease)
    {
        _left.MoveLocalXTo(-x, CloudBank.SlideSeconds).Eased(ease);
        _right.MoveLocalXTo(x, CloudBank.SlideSeconds).Eased(ease);
    }
}
