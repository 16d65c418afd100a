using App.UI.Kit;
using Zerin.Engine;

namespace App.TrueOrFalse.Scripts;

/// <summary>A clock whose coloured part runs out.</summary>
internal sealed class TrueOrFalseTimer : UiNode
{
    private const float Diameter = 220;
    private const float FaceDiameter = 176;
    private const float FullCircle = 360;

    private readonly SpriteRenderer _shader;
    private readonly UiNode _hand;

    public TrueOrFalseTimer() : base("Timer", new CanvasGroup { TakesPointer = false })
    {
        Size = new(Diameter);
        Active = false;
        Add(new Plate { Radius = Plate.Pill, Fill = Palette.Sun, Shadow = Shadow.Button, BorderWidth = 12, Border = Palette.Paper });
        Children.Add(new UiNode("Face", new Plate { Radius = Plate.Pill, Fill = Palette.Paper }) { Size = new(FaceDiameter) });
        _shader = new SpriteRenderer { Sprite = Sprite.Draw(FaceDiameter, FaceDiameter, static pen => pen.Fill(Outline.Circle(new(FaceDiameter / 2), FaceDiameter / 2), Palette.Coral)) };
        // Mirrored, so that the hand wipes it away.
        Children.Add(new UiNode("Shader", _shader) { Scale = new(-1, 1) });
        _hand = new UiNode("Hand", new Plate { Radius = Plate.Pill, Fill = Palette.Ink }) { Pivot = new(0.5f, 0), Size = new(14, FaceDiameter * 0.42f) };
        Children.Add(_hand);
        Children.Add(new UiNode("Pin", new Plate { Radius = Plate.Pill, Fill = Palette.Ink }) { Size = new(30) });
    }

    /// <summary>One turn of the hand.</summary>
    public void Start(float seconds)
    {
        Active = true;
        this.PopIn();
        _hand.Angle = 0;
        _hand.TurnTo(-FullCircle, seconds).Eased(Ease.Linear);
        Tween.Value(this, "arc", static () => FullCircle, left => _shader.Material.SetFloat("_Arc2", left), 0, seconds).Eased(Ease.Linear);
    }

    public void Stop()
    {
        Tween.Kill(this);
        Tween.Kill(_hand);
        Active = false;
    }
}
