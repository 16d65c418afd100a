using System.Numerics;

namespace Zerin.Engine;

/// <summary>
/// Shows a part of a larger node, which can be dragged, thrown and turned with the wheel. The content moves within its
/// parent's box; a <see cref="Clip"/> there cuts off what stands over.
/// </summary>
public sealed class ScrollView : Component, IPointerDrag, IPointerWheel, IPressArea
{
    private const float PixelsATurn = 120;
    private const float WheelShareASecond = 15;

    // Seconds that the content takes to come back from beyond an end.
    private const float ReturnSeconds = 0.1f;
    private const float SlowestGlide = 5;

    // How much further a finger has to move along the direction than across it, to scroll instead of taking a piece.
    private const float Steepness = 2;

    // In pixels. It would cost the button its tap, so the finger has to go clearly further than it slips.
    private const float LongestSlip = 30;

    private ScrollRange _range;
    private Vector2 _velocity;
    private Vector2 _grip;
    private Vector2 _lastOffset;
    private Vector2 _wheel;
    private Vector2 _told = new(float.NaN);
    private bool _isDragged;

    public event Action<Vector2>? Changed;
    public event Action<PointerEvent>? DragBegan;
    public event Action<PointerEvent>? Dragged;
    public event Action<PointerEvent>? DragEnded;

    public required UiNode Content
    {
        get;
        init
        {
            field = value;
            value.MovesByPixels = true;
        }
    }

    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;

    /// <summary>Gives way at the ends instead of stopping there.</summary>
    public bool IsElastic { get; set; } = true;

    /// <summary>Share of the speed that is left after a second of gliding; 0 stops at once.</summary>
    public float Glide { get; set; } = 0.135f;

    /// <summary>
    /// Drags along its direction scroll even when they begin on something that can be dragged itself; those that lead
    /// out of it, slanting ones too, are left to the content.
    /// </summary>
    public bool ScrollsFromPieces { get; set; }

    /// <summary>x 0 is left, y 1 is top.</summary>
    public Vector2 NormalisedPosition
    {
        get => FindRange().Normalised;
        set
        {
            var range = FindRange();
            MoveContent(range.OffsetAt(value) - range.Offset);
            _velocity = default;
            _wheel = default;
        }
    }

    /// <summary>Of the content, in pixels a second.</summary>
    public Vector2 Velocity
    {
        get => _velocity;
        set => _velocity = value * Directions;
    }

    private Vector2 Directions => new(Horizontal ? 1 : 0, Vertical ? 1 : 0);

    private UiNode View => Content.Parent as UiNode ??
        throw new InvalidOperationException($"The content of the scroll view '{Node}' needs a parent with a box.");

    /// <summary>Leaves the content to itself for the rest of a drag, which is still told.</summary>
    public void LetGo() => (_isDragged, _velocity) = (false, default);

    public void OnBeginDrag(PointerEvent e)
    {
        _isDragged = true;
        _velocity = default;
        _wheel = default;

        // From where it is no slip any more, not from the press, or the content would jump.
        var way = e.Position - e.PressPosition;
        var slip = way * MathF.Min(1, LongestSlip / way.Length());
        _grip = View.FromScreen(e.PressPosition + slip) - FindRange().Offset;
        DragBegan?.Invoke(e);
    }

    public void OnDrag(PointerEvent e)
    {
        // Whoever hears it may let go.
        Dragged?.Invoke(e);
        if (_isDragged)
        {
            var range = FindRange();
            var wanted = View.FromScreen(e.Position) - _grip;
            var allowed = range.Fitted(wanted);
            var beyond = IsElastic ? range.Resisted(wanted - allowed) : default;
            MoveContent(allowed + beyond - range.Offset);
        }
    }

    public void OnEndDrag(PointerEvent e)
    {
        _isDragged = false;
        DragEnded?.Invoke(e);
    }

    // Many mice turn up and down only.
    public void OnPointerWheel(PointerEvent e) => Turn(!Vertical && e.Wheel.X == 0 ? new(e.Wheel.Y, 0) : -e.Wheel);

    /// <summary>Scrolls as so many clicks of a wheel do, to the right and down.</summary>
    public void Turn(Vector2 clicks)
    {
        _velocity = default;
        _wheel += clicks * PixelsATurn * Directions;
    }

    void IPressArea.OnPressInside()
    {
        _velocity = default;
        _wheel = default;
    }

    bool IPressArea.WantsDrag(PointerEvent e, bool isFromPiece)
    {
        var (way, hidden) = (Vector2.Abs(e.Position - e.PressPosition), FindRange().Hidden * Directions);
        return isFromPiece
            ? ScrollsFromPieces && ((hidden.X > 0 && way.X > Steepness * way.Y) || (hidden.Y > 0 && way.Y > Steepness * way.X))
            : (hidden.X > 0 && way.X > LongestSlip) || (hidden.Y > 0 && way.Y > LongestSlip);
    }

    protected internal override void OnDisable()
    {
        _isDragged = false;
        _velocity = default;
        _wheel = default;
    }

    protected internal override void OnLateUpdate()
    {
        var sizeBefore = (_range.Content, _range.View);
        _range = FindRange();
        if (_isDragged)
        {
            FollowSpeed();
        }
        else if (sizeBefore != (_range.Content, _range.View))
        {
            MoveContent(_range.Fitted(_range.Offset) - _range.Offset);
        }
        else
        {
            Roll();
            Fly();
        }

        _lastOffset = FindRange().Offset;
        var position = NormalisedPosition;
        if (position != _told)
        {
            _told = position;
            Changed?.Invoke(position);
        }
    }

    private ScrollRange FindRange()
    {
        var content = Content.BoxInParent;
        return new(content, View.Box);
    }

    private void MoveContent(Vector2 by)
    {
        by *= Directions;
        if (by != default)
        {
            Content.At += by;
        }
    }

    private void FollowSpeed()
    {
        var speed = (_range.Offset - _lastOffset) / Time.DeltaTime;
        _velocity = Vector2.Lerp(_velocity, speed, MathF.Min(1, 10 * Time.DeltaTime));
    }

    private void Roll()
    {
        if (_wheel == default)
        {
            return;
        }

        var step = _wheel.Length() < 1 ? _wheel : _wheel * MathF.Min(1, WheelShareASecond * Time.DeltaTime);
        _wheel -= step;
        var goal = _range.Fitted(_range.Offset + step);
        MoveContent(goal - _range.Offset);
    }

    private void Fly()
    {
        var range = FindRange();
        var fitted = range.Fitted(range.Offset);
        if (range.Offset == fitted && _velocity == default)
        {
            return;
        }

        var x = Fly(range.Offset.X, fitted.X, ref _velocity.X);
        var y = Fly(range.Offset.Y, fitted.Y, ref _velocity.Y);
        var goal = IsElastic ? new Vector2(x, y) : range.Fitted(new(x, y));
        MoveContent(goal - range.Offset);
    }

    /// <summary>One axis: comes back from beyond an end like a damped spring, else glides on.</summary>
    private float Fly(float offset, float fitted, ref float velocity)
    {
        var seconds = Time.DeltaTime;
        var beyond = offset - fitted;
        if (MathF.Abs(beyond) < 0.5f && MathF.Abs(velocity) < SlowestGlide)
        {
            velocity = 0;
            return fitted;
        }

        if (beyond == 0)
        {
            velocity *= MathF.Pow(Glide, seconds);
            return offset + (velocity * seconds);
        }

        const float Stiffness = 2 / ReturnSeconds;
        var fading = MathF.Exp(-Stiffness * seconds);
        var pull = velocity + (Stiffness * beyond);
        velocity = (velocity - (Stiffness * pull * seconds)) * fading;
        return fitted + ((beyond + (pull * seconds)) * fading);
    }
}
