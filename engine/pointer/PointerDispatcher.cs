using System.Numerics;

namespace Zerin.Engine;

/// <summary>
/// Finds who is under the pointer and tells them. Each kind of event goes to the nearest node, from the touched one
/// upwards, with a component that listens for that kind, and there to all of them in the order in which they were added.
/// </summary>
internal sealed class PointerDispatcher(InputState input)
{
    // A finger never rests quite still, and one that taps slips.
    private const float LongestTremble = 10;
    private const float LongestSlip = 20;

    // Whoever taps with the whole hand touches what lies close beside, too.
    private const float HandWidth = 300;

    // Nobody sees sooner what has moved below a pointer that rests.
    private const int StepsBetweenLooks = 6;

    private readonly PointerEvent _event = new();
    private Node? _hovered;
    private Node? _released;
    private Node? _clicked;
    private Node? _dragged;
    private bool _isDragging;
    private Vector2 _lastPosition;
    private (long Picture, Vector2 Position, bool IsThere) _lastLook = (-1, default, false);
    private long _lastLookStep;

    public PointerTargets Targets { get; } = new();

    /// <summary>
    /// Whether another finger there touches what counts more than the thing under the pointer: one that stands before it, as a
    /// button does before a table or a film, a control beside a figure that hops when it is touched, or a way out beside anything:
    /// who taps it while a hand lies on the game wants to leave.
    /// </summary>
    public bool IsGroundFor(Vector2 place) =>
        _event.Pressed is { } ground
        && ThingAt(place) is { } thing
        && thing != ground
        && (Targets.Reaches(ground, place) || LeadsAway(thing) || (thing.Get<Control>() is not null && ground.Get<Control>() is null));

    /// <summary>Whether the pointer may be a thumb that only lies on a way out, as another finger comes down there. It is if that one moves.</summary>
    public bool MayBeBrushedBeside(Vector2 place) => LeadsAway(_event.Pressed) && Vector2.Distance(place, _event.PressPosition) > HandWidth;

    /// <summary>Whether it certainly is: there is something to play with. A hand that lies on the ground of both doesn't play.</summary>
    public bool IsBrushedBeside(Vector2 place) =>
        MayBeBrushedBeside(place)
        && (ThingAt(place) ?? Targets.UncoveredColliderAt(place)?.Node) is { } thing
        && !Targets.Reaches(thing, _event.PressPosition);

    public void Step()
    {
        _event.Position = input.Position;
        _event.Delta = input.Position - _lastPosition;
        _event.Wheel = input.Wheel;
        _lastPosition = input.Position;

        Hover();
        if (input.WentDown)
        {
            Press();
        }

        if (_dragged is not null && (input.IsHeld || input.WentUp))
        {
            Drag();
        }

        if (input.WentUp)
        {
            Release();
        }

        if (input.Wheel != default)
        {
            Tell<IPointerWheel>(Above<IPointerWheel>(UnderPointer()), static (wheel, e) => wheel.OnPointerWheel(e));
        }
    }

    private static bool LeadsAway(Node? thing) => thing?.Get<Button>() is { LeadsAway: true };

    private static Node? Above<T>(Node? node) where T : class
    {
        for (; node is not null; node = node.Parent)
        {
            for (var i = 0; i < node.Components.Count; i++)
            {
                if (node.Components[i] is T and Component { IsActive: true })
                {
                    return node;
                }
            }
        }

        return null;
    }

    /// <summary>What would answer a touch there.</summary>
    private Node? ThingAt(Vector2 place)
    {
        var touched = Targets.At(place);
        return Above<IPointerDown>(touched) ?? Above<IPointerClick>(touched);
    }

    private Node? UnderPointer() => Targets.At(input.Position);

    private void Hover()
    {
        // A finger that lifts is gone only after its tap.
        var look = (Picture: Picture.Version, input.Position, IsThere: input.IsOverWindow || input.IsHeld || input.WentUp);
        var rests = look with { Picture = _lastLook.Picture } == _lastLook;
        if (look == _lastLook || (rests && Game.Current.StepCount - _lastLookStep < StepsBetweenLooks))
        {
            return;
        }

        (_lastLook, _lastLookStep) = (look, Game.Current.StepCount);
        var hovered = look.IsThere ? Above<IPointerHover>(UnderPointer()) : null;
        if (hovered == _hovered)
        {
            return;
        }

        var before = _hovered;
        _hovered = hovered;
        Tell<IPointerHover>(before, static (hover, e) => hover.OnPointerExit(e));
        Tell<IPointerHover>(hovered, static (hover, e) => hover.OnPointerEnter(e));
    }

    private void Press()
    {
        var touched = UnderPointer();
        var pressed = Above<IPointerDown>(touched);
        _released = Above<IPointerUp>(touched);
        _clicked = Above<IPointerClick>(touched);
        _dragged = Above<IPointerDrag>(touched);
        _isDragging = false;

        // A list answers only to who drags it.
        input.Grip = (pressed ?? _released ?? _clicked ?? (_dragged?.Get<IPressArea>() is null ? _dragged : null)) is null ? Grip.None : Grip.Pressed;
        _event.PressPosition = input.Position;
        _event.MoveTime = null;
        _event.Pressed = pressed ?? _clicked ?? touched;
        _event.Dragged = null;
        _event.IsDragging = false;
        _event.IsTakenOver = false;

        // Who misses the field goes on typing. A finger on the ground puts the keyboard on the screen away.
        var misses = input.Grip == Grip.None && input.Touches.Any(static touch => touch.Finger == InputState.Mouse);
        if (Keyboard.Field is { } field && !misses && Above<TextField>(touched) != field.Node)
        {
            Guard.Run(static left => left.DropFocus(), field, "the end of typing");
        }

        for (var area = Above<IPressArea>(touched); area is not null; area = Above<IPressArea>(area.Parent))
        {
            Tell<IPressArea>(area, static (inside, _) => inside.OnPressInside());
        }

        Tell<IPointerDown>(pressed, static (down, e) => down.OnPointerDown(e));
    }

    private void Drag()
    {
        if (!_isDragging)
        {
            var way = Vector2.Distance(input.Position, _event.PressPosition);
            _event.MoveTime ??= way > LongestTremble ? Time.Now : null;
            if (way > LongestSlip)
            {
                BeginDrag();
            }
        }
        else if (_event.Delta != default)
        {
            Tell<IPointerDrag>(_dragged, static (drag, e) => drag.OnDrag(e));
        }
    }

    private void BeginDrag()
    {
        if (FindDragged() is not { } dragged)
        {
            return;
        }

        _dragged = dragged;
        _isDragging = true;
        input.Grip = Grip.Kept;
        _event.IsDragging = true;
        _event.Dragged = _dragged;
        if (_dragged != (_clicked ?? _event.Pressed))
        {
            _event.IsTakenOver = true;
            Tell<IPressLost>(_clicked, static (press, _) => press.OnPressLost());
        }

        Tell<IPointerDrag>(_dragged, static (drag, e) => drag.OnBeginDrag(e));
        Tell<IPointerDrag>(_dragged, static (drag, e) => drag.OnDrag(e));
    }

    /// <summary>Nobody as long as the finger may only have slipped, or goes where no list can follow.</summary>
    private Node? FindDragged()
    {
        var piece = _dragged?.Get<IPressArea>() is null ? _dragged : null;
        for (var area = Above<IPressArea>(_dragged); area is not null; area = Above<IPressArea>(area.Parent))
        {
            if (area.Get<IPressArea>() is { } taker && taker.WantsDrag(_event, isFromPiece: piece is not null))
            {
                return area;
            }
        }

        return piece;
    }

    private void Release()
    {
        _event.IsTakenOver |= input.WasInterrupted;
        Tell<IPointerUp>(_released, static (up, e) => up.OnPointerUp(e));
        if (_clicked is not null && !_event.IsTakenOver && Above<IPointerClick>(UnderPointer()) == _clicked)
        {
            Tell<IPointerClick>(_clicked, static (click, e) => click.OnPointerClick(e));
        }

        if (_isDragging)
        {
            Tell<IPointerDrag>(_dragged, static (drag, e) => drag.OnEndDrag(e));
        }

        (_released, _clicked, _dragged, _isDragging) = (null, null, null, false);
        (_event.Pressed, _event.Dragged, _event.IsDragging, _event.IsTakenOver) = (null, null, false, false);
    }

    private void Tell<T>(Node? node, Action<T, PointerEvent> call) where T : class
    {
        // A listener may destroy the node or change its components.
        for (var i = 0; node is not null && i < node.Components.Count; i++)
        {
            if (node.Components[i] is T listener and Component { IsAlive: true, Enabled: true })
            {
                Guard.Run(static told => told.call(told.listener, told._event), (call, listener, _event), "a pointer event");
            }
        }
    }
}
