using System.Numerics;
using App.UI.Kit;
using App.UI.Landscape;
using App.ZuvudAzazova.Scripts.Engine;
using Kivo.Rules;
using Zerin.Engine;

namespace App.Activities.Tracing;

/// <summary>
/// Shows the way of a stroke: a light runs from the friend to its end, with an arrow at its head, again and again until the child writes.
/// Whoever doesn't begin sees a hand do it.
/// </summary>
internal sealed class StrokeGuide : Component
{
    private const float RunSeconds = 1.3f;
    private const float RestSeconds = 1.2f;
    private const float Width = 0.16f;
    private const float SecondsBeforeHand = 6;
    private const float HandSize = 130;

    // The hand takes the friend first, and is no quicker than a child's.
    private const float TakeSeconds = 0.6f;
    private const float HandSeconds = 2.4f;
    private const float Lifted = 0.3f;

    // From the middle of the picture to the tip of its finger, in units.
    private static readonly Vector3 FromFingertip = new(0.24f, -0.6f, 0);

    private readonly Material _material = new();
    private readonly Line _line;
    private readonly Node _head = new("Head", new SpriteRenderer { Sprite = DrawHead(), Order = 15 });
    private readonly Node _hand = new("Hand", new WorldPicture { Address = OwnPictures.Hand, Width = HandSize, Order = 22 }) { Active = false };
    private LetterController? _letter;
    private float _time;
    private bool _hasHand;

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
        Node.Children.Add(_hand);
        Node.Add(new RestWatch
        {
            Seconds = SecondsBeforeHand,
            Most = 1,
            Rested = () => (_hasHand, _time) = (true, 0),
            Touched = () => _hasHand = false,
            IsBusy = () => _letter is null,
        });
    }

    protected override void OnUpdate()
    {
        _time += Time.DeltaTime;
        var (take, run) = _hasHand ? (TakeSeconds, HandSeconds) : (0, RunSeconds);
        var time = (_time % (take + run + RestSeconds)) - take;
        var share = MathF.Max(0, time / run);
        var isSeen = _letter is { IsHeld: false } && share < 1;
        (_head.Active, _hand.Active) = (isSeen, isSeen && _hasHand);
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
        (_hand.Position, _hand.Scale) = (_head.Position + FromFingertip, new Vector2(1 + (Lifted * MathF.Max(0, -time / TakeSeconds))) / _letter.Node.WorldScale);
        _head.Angle = MathF.Atan2(way.Y, way.X) * 180 / MathF.PI;
    }

    private static Sprite DrawHead() => Sprite.Draw(52, 52, static pen =>
    {
        var arrow = Outline.Path("M10 6L46 26L10 46L18 26Z");
        pen.Stroke(arrow, Palette.Paper, 9);
        pen.Fill(arrow, Palette.Brand);
    });
}
