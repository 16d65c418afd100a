using App.UI.Kit;
using App.ZuvudAzazova.Scripts.Engine;
using Zerin.Engine;

namespace App.Activities.Tracing;

/// <summary>Shows the way of a stroke: a light runs from the friend to its end, with an arrow at its head, again and again until the child writes.</summary>
internal sealed class StrokeGuide : Component
{
    private const float RunSeconds = 1.3f;
    private const float RestSeconds = 1.2f;
    private const float Width = 0.16f;

    private readonly Material _material = new();
    private readonly Line _line;
    private readonly Node _head = new("Head", new SpriteRenderer { Sprite = DrawHead(), Order = 15 });
    private LetterController? _letter;
    private float _time;

    public StrokeGuide() => _line = new Line { Width = Width, Order = 14, Material = _material, Colour = Palette.Brand };

    public void Show(LetterController? letter)
    {
        (_letter, _time) = (letter, 0);
        if (letter is not null)
        {
            _line.Points = letter.WayAhead;
        }
    }

    protected override void OnCreate()
    {
        Node.Add(_line);
        Node.Children.Add(_head);
    }

    protected override void OnUpdate()
    {
        _time += Time.DeltaTime;
        var share = _time % (RunSeconds + RestSeconds) / RunSeconds;
        var isSeen = _letter is { IsHeld: false } && share < 1;
        _head.Active = isSeen;
        _material.SetFloat("_Fill", isSeen ? share : 0);
        if (_letter is null || !isSeen)
        {
            return;
        }

        (Node.Position, Node.Scale) = (_letter.Node.Position, _letter.Node.WorldScale);
        var points = _line.Points;
        var at = Math.Clamp((int)(share * (points.Count - 1)), 1, points.Count - 1);
        var way = points[at] - points[at - 1];
        _head.LocalPosition = new(points[at], 0);
        _head.Angle = MathF.Atan2(way.Y, way.X) * 180 / MathF.PI;
    }

    private static Sprite DrawHead() => Sprite.Draw(52, 52, static pen =>
    {
        var arrow = Outline.Path("M10 6L46 26L10 46L18 26Z");
        pen.Stroke(arrow, Palette.Paper, 9);
        pen.Fill(arrow, Palette.Brand);
    });
}
