using Zerin.Engine;

namespace App.TicketTown.Map.Scripts;

/// <summary>Two banks of clouds, under which the town lies until somebody comes, and again when it is left.</summary>
internal sealed class CloudCurtain : Component
{
    /// <summary>That long they take to part and to close.</summary>
    public const float Seconds = 0.9f;

    private const float Height = 1700;
    private const float Bank = 1500;
    private const int Rows = 9;

    private readonly Node _left = new("Left", new SpriteRenderer { Sprite = DrawBank(1), Order = TownOrder.Curtain });
    private readonly Node _right = new("Right", new SpriteRenderer { Sprite = DrawBank(-1), Order = TownOrder.Curtain });

    public required AnimationEvents Sounds { get; init; }

    public void Part()
    {
        Sounds.PlayIntroSound();
        Slide(Bank / Screen.PixelsPerUnit * 1.6f, Ease.CubicInOut);
    }

    public void Close()
    {
        Sounds.PlayOutroSound();
        Slide(Bank / 2 / Screen.PixelsPerUnit, Ease.CubicOut);
    }

    protected override void OnCreate()
    {
        _left.SetParent(Node, keepWorld: false);
        _right.SetParent(Node, keepWorld: false);
        Put(Bank / 2 / Screen.PixelsPerUnit);
    }

    private void Put(float x) => (_left.LocalPosition, _right.LocalPosition) = (new(-x, 0, 0), new(x, 0, 0));

    private void Slide(float x, Ease ease)
    {
        _left.MoveLocalXTo(-x, Seconds).Eased(ease);
        _right.MoveLocalXTo(x, Seconds).Eased(ease);
    }

    /// <param name="side">1 is round on its right.</param>
    private static Sprite DrawBank(int side) => Sprite.Draw(Bank, Height, pen =>
    {
        var edge = side > 0 ? Bank - 60 : 60;
        foreach (var (reach, colour) in ((float, Colour)[])[(90, Colour.Hex("#DDF0FB")), (46, Colour.Hex("#EEF8FE")), (0, Colour.White)])
        {
            pen.Fill(Outline.Box(new(side > 0 ? 0 : edge - reach, 0, Bank - 60 + reach, Height)), colour);
            for (var row = 0; row < Rows; row++)
            {
                var size = 130 + (34 * MathF.Sin(row * 2.4f));
                pen.Fill(Outline.Circle(new(edge + (side * reach), (row + 0.5f) * Height / Rows), size), colour);
            }
        }
    });
}
