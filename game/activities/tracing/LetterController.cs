using System.Numerics;
using App.ZuvudAzazova.Scripts.Core;
using Zerin.Engine;

namespace App.ZuvudAzazova.Scripts.Engine;

/// <summary>
/// One letter on the sheet. The child leads the knob along each stroke, and a rainbow grows behind it. A finger that
/// wanders off a little is followed along the line; one that leaves it or turns back has to start again at the knob.
/// </summary>
internal sealed class LetterController : Component
{
    private const float StrokeWidth = 0.42f;
    private const float KnobReach = 0.62f;

    // A finger that comes back without being lifted has to come to the friend itself.
    private const float DragReach = 0.3f;

    // Units of the letter: about one and a half times the width of a stroke, to both sides.
    private const float DistanceFromLine = 0.78f;

    // A shaky finger goes back a little all the time.
    private const float MostBackwards = 0.5f;

    // Nobody gets to the end of a curve by a short cut.
    private const float MostPercentToTraceAtOnce = 0.25f;
    private const float WayWeight = 0.1f;
    private const float EndMargin = 0.16f;
    private const int ColourSteps = 13;

    public static readonly IReadOnlyList<Colour> Rainbow =
    [
        Colour.Hex("#FF5D5D"), Colour.Hex("#FF9A3D"), Colour.Hex("#FFD23F"), Colour.Hex("#4CCB6E"), Colour.Hex("#36A9F2"), Colour.Hex("#7C66EA"), Colour.Hex("#F272B6"),
    ];

    private readonly LetterAsset _letter;
    private readonly List<(Line Line, Material Material)> _strokes = [];
    private readonly SpriteRenderer _outline;
    private Colour _colour = Colour.White;
    private int _currentStroke;
    private int _currentPointIndex;
    private bool _onKnob;
    private bool _allowPlay;

    public LetterController(LetterAsset letter)
    {
        _letter = letter;
        _outline = new SpriteRenderer { Sprite = letter.OutlineSprite, Order = 1 };
    }

    public event Action? KnobHeld;

    public event Action? KnobReleased;

    public event Action? ErrorMade;

    /// <summary>The finger began somewhere else on the letter.</summary>
    public event Action? KnobMissed;

    /// <summary>The knob went on: how much of the letter is painted, from 0 to 1.</summary>
    public event Action<float>? Advanced;

    public event Action? StrokeCompleted;

    public LetterAsset Letter => _letter;

    /// <summary>Where the knob stands, in the world.</summary>
    public Vector2 Knob => ToWorld(Points[_currentPointIndex]);

    /// <summary>The way of the stroke that is to be traced, in units of the letter.</summary>
    public IReadOnlyList<Vector2> Points => _letter.Strokes[Math.Min(_currentStroke, _letter.Strokes.Count - 1)].StrokePositions;

    /// <summary>What of it lies before the knob.</summary>
    public IReadOnlyList<Vector2> WayAhead => [.. Points.Skip(Math.Min(_currentPointIndex, Points.Count - 2))];

    public bool IsHeld => _onKnob;

    /// <summary>What the stroke that is to be traced looks like.</summary>
    public StrokeShape Shape { get; private set; }

    /// <summary>A stroke waits for the child.</summary>
    public bool IsOpen => _allowPlay;

    public void ChangeOutlineColor(Colour color) => _outline.Colour = _colour = color;

    /// <summary>Letters beside the one that is written step back.</summary>
    public void SetLight(Colour light)
    {
        _outline.Colour = _colour * light;
        _strokes.ForEach(stroke => stroke.Line.Colour = light);
    }

    /// <summary>From here on the stroke can be traced.</summary>
    /// <param name="stroke">Its number.</param>
    /// <param name="isHeld">The child has gone on without lifting the finger.</param>
    public void SetUpForStroke(int stroke, bool isHeld = false)
    {
        (_currentStroke, _currentPointIndex, _allowPlay, _onKnob) = (stroke, 0, true, false);
        Shape = StrokeShapeInterpreter.InterpretStrokeShape(Points);
        KnobReleased?.Invoke();
        if (isHeld)
        {
            TakeKnob();
        }
    }

    /// <summary>Whether the finger takes the knob with it at that distance.</summary>
    /// <param name="distance">In units of the letter.</param>
    /// <param name="isTouch">One that only passes by has to come closer.</param>
    public static bool TakesKnob(float distance, bool isTouch) => distance < (isTouch ? KnobReach : DragReach);

    /// <summary>From the finger to the place at which a stroke begins.</summary>
    public float DistanceToStart(int stroke, Vector2 pointer) => Vector2.Distance(ToLetter(pointer), _letter.Strokes[stroke].StrokePositions[0]);

    protected override void OnCreate()
    {
        Node.Add(_outline);
        foreach (var stroke in _letter.Strokes)
        {
            var material = new Material();
            material.SetFloat("_Fill", 0);
            var line = new Line
            {
                Points = stroke.StrokePositions,
                Width = StrokeWidth,
                Colours = [.. Enumerable.Range(0, ColourSteps).Select(step => ColourAt(float.Lerp(stroke.ColorValues[0], stroke.ColorValues[^1], step / (ColourSteps - 1f))))],
                Material = material,
                Order = 2 + _strokes.Count,
            };
            _strokes.Add((line, material));
            Node.Children.Add(new Node($"{_letter.Name}_{_strokes.Count - 1}", line));
        }
    }

    protected override void OnUpdate()
    {
        if (!_allowPlay)
        {
            return;
        }

        var pointer = ToLetter(WorldPointer);
        if (!_onKnob && Pointer.IsHeld && TakesKnob(Vector2.Distance(pointer, Points[_currentPointIndex]), Pointer.WentDown))
        {
            TakeKnob();
        }
        else if (Pointer.WentDown && IsOnLetter(pointer))
        {
            KnobMissed?.Invoke();
        }

        // Where it was lifted counts, too: a quick finger may have come far since the last picture.
        if (_onKnob && (Pointer.IsHeld || Pointer.WentUp))
        {
            Follow(pointer);
        }

        if (_onKnob && !Pointer.IsHeld)
        {
            Release();
        }
    }

    private static Vector2 WorldPointer => Camera.Main.ScreenToWorld(Pointer.Position) is var point ? new(point.X, point.Y) : default;

    private static Colour ColourAt(float share)
    {
        var place = share * (Rainbow.Count - 1);
        var before = Math.Min((int)place, Rainbow.Count - 2);
        return Colour.Mix(Rainbow[before], Rainbow[before + 1], place - before);
    }

    private bool IsOnLetter(Vector2 pointer) =>
        _letter.Strokes.Any(stroke => stroke.StrokePositions.Any(point => Vector2.Distance(point, pointer) < StrokeWidth)) && !Pointer.IsOverUi;

    private void TakeKnob()
    {
        _onKnob = true;
        Pointer.Keep(alsoAtRest: true);
        KnobHeld?.Invoke();
        if (_letter.Strokes[_currentStroke].IsPoint)
        {
            // A dot is made with a touch.
            MoveTo(Points.Count - 1);
        }
    }

    private void Release()
    {
        _onKnob = false;
        KnobReleased?.Invoke();
    }

    private void Follow(Vector2 pointer)
    {
        var points = Points;
        var gap = Vector2.Distance(points[0], points[1]);
        var last = Math.Min(points.Count - 1, _currentPointIndex + Math.Max(2, (int)(points.Count * MostPercentToTraceAtOnce)));
        var next = Nearest(_currentPointIndex, last);
        if (!IsReached(next) && Nearest(last, points.Count - 1) is var ahead && IsReached(ahead))
        {
            // The finger was quicker than the picture. On a curve, where it may have left out a part, the friend waits for it.
            next = Shape == StrokeShape.Curved ? _currentPointIndex : ahead;
        }
        else if (!IsReached(next) || HasTurnedBack())
        {
            _onKnob = false;
            ErrorMade?.Invoke();
            return;
        }

        if (next > _currentPointIndex)
        {
            MoveTo((points.Count - 1 - next) * gap < EndMargin ? points.Count - 1 : next);
        }

        // Where a stroke comes back to itself, the way along it counts a little, too.
        float WayTo(int point) => Vector2.Distance(points[point], pointer) + (Math.Abs(point - _currentPointIndex) * gap * WayWeight);
        int Nearest(int from, int to) => Enumerable.Range(from, to - from + 1).MinBy(WayTo);
        bool IsReached(int point) => Vector2.Distance(points[point], pointer) <= DistanceFromLine;
        bool HasTurnedBack() => Vector2.Distance(points[next], pointer) > MostBackwards &&
            (_currentPointIndex - Nearest(Math.Max(0, _currentPointIndex - (int)(2 * MostBackwards / gap)), _currentPointIndex)) * gap > MostBackwards;
    }

    private void MoveTo(int point)
    {
        _currentPointIndex = point;
        _strokes[_currentStroke].Material.SetFloat("_Fill", point / (Points.Count - 1f));
        Advanced?.Invoke(_letter.Strokes[_currentStroke].ColorValues[point]);
        if (point == Points.Count - 1)
        {
            (_allowPlay, _onKnob) = (false, false);
            StrokeCompleted?.Invoke();
        }
    }

    private Vector2 ToLetter(Vector2 world) => (world - new Vector2(Node.Position.X, Node.Position.Y)) / Node.WorldScale;

    private Vector2 ToWorld(Vector2 letter) => new Vector2(Node.Position.X, Node.Position.Y) + (letter * Node.WorldScale);
}
