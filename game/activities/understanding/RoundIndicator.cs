using System.Numerics;
using App.UI.Kit;
using Zerin.Engine;

namespace App.Understanding;

/// <summary>Stands for one round: golden and large while it is played, with a check once it is done.</summary>
internal sealed class RoundIndicator : UiNode
{
    public const float Diameter = 56;

    private const float ScaleInactive = 0.8f;
    private const float ScaleActive = 1.1f;
    private const float ScaleActiveExtra = 1.4f;
    private const float Seconds = 0.6f;

    private readonly Plate _disc = new() { Radius = Plate.Pill, Shadow = Shadow.Card, BorderWidth = 6, Border = Palette.Paper };
    private readonly UiNode _check = new("Done", new IconDrawing { Icon = Icon.Check }) { Size = new(Diameter * 0.6f), Active = false };

    public RoundIndicator() : base("Round", new CanvasGroup { TakesPointer = false })
    {
        Size = new(Diameter);
        Add(_disc);
        Children.Add(_check);
    }

    public void Show(bool isCurrent, bool isDone)
    {
        Scale = new Vector2(isCurrent ? ScaleActive : ScaleInactive);
        Colour(isCurrent, isDone);
    }

    public void Animate(bool isCurrent, bool isDone)
    {
        Colour(isCurrent, isDone);
        var scale = this.ScaleTo(isCurrent ? ScaleActiveExtra : ScaleInactive, Seconds);
        if (isCurrent)
        {
            scale.OnComplete(() => this.ScaleTo(ScaleActive, Seconds / 3));
        }
    }

    private void Colour(bool isCurrent, bool isDone)
    {
        _disc.Fill = isCurrent ? Palette.Sun : isDone ? Palette.Go : Palette.Lock;
        _check.Active = isDone && !isCurrent;
    }
}
