using System.Numerics;
using App.Activities.Books.Pages;
using App.Activities.Books.Touch;
using App.Activities.Books.Turns;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.Engine;
using Zerin.TorvikIoc.Core.V1;
using Location = Zerin.BookPlayer.V3.Interfaces.Location;

namespace Zerin.BookPlayer.V3;

/// <summary>Lies over the book and makes gestures of what fingers do.</summary>
public sealed class ECSInputManager : Component, IECSInputManager, IPointerClick, IPointerDrag
{
    private const float SideTapSeconds = 0.7f;
    private const float CentreTapSeconds = 0.5f;

    // Small children press long.
    private const float LongestTapSeconds = 1;
    private const int SwipePercent = 15;

    // A flick turns a page; who holds it longer decides where it falls by where it is let go.
    private const float LongestFlickSeconds = 0.4f;
    private const float BookShareOfScreen = 0.8f;

    // Shares of the book's width between which a tap turns back, and those between which it turns on.
    private static readonly float[] PortraitBounds = [0.5f, 0.66f, 0.83f, 1];
    private static readonly float[] LandscapeBounds = [0, 0.33f, 0.67f, 1];

    private readonly DragSystemInfo _dragInfo = new();
    private readonly Dictionary<Location, BufferedAction> _taps;
    private readonly BufferedAction _endSwipe;
    private float _swipeDistance;
    private float _dragStart;

    // Fingers are told of before each update, so at its end a touch still finds its own length here.
    private float _touchSeconds;
    private bool _canDragCount = true;
    private bool _isEnabled = true;

    // Whoever was told of the beginning of a drag is told of its end, whatever other fingers do meanwhile.
    private bool _isDragTold;

    public ECSInputManager()
    {
        _taps = new()
        {
            [Location.Right] = new(SideTapSeconds, SideTapSeconds / 2, () => TapEvent?.Invoke(new(Location.Right))),
            [Location.Left] = new(SideTapSeconds, SideTapSeconds / 2, () => TapEvent?.Invoke(new(Location.Left))),
            [Location.Center] = new(CentreTapSeconds, 0.15f, () => TapEvent?.Invoke(new(Location.Center))),
        };
        _endSwipe = new(SideTapSeconds, SideTapSeconds / 2, () => EndDrag?.Invoke(_dragInfo));
        BufferedAction[] all = [.. _taps.Values, _endSwipe];
        foreach (var one in all)
        {
            one.Dependents = [.. all.Where(other => other != one)];
        }
    }

    public event Action<DragSystemInfo>? StartDrag;

    public event Action<DragSystemInfo>? Drag;

    public event Action<DragSystemInfo>? EndDrag;

    public event Action<TapSystemInfo>? TapEvent;

    [Inject]
    private IECSBookModelController Model { get; set; } = null!; // The container fills all six.

    [Inject]
    private IBookPlayerOrientation Orientation { get; set; } = null!;

    [Inject]
    private IBookPlayerState Stage { get; set; } = null!;

    [Inject]
    private BookObjects Objects { get; set; } = null!;

    [Inject]
    private BookSpeech Speech { get; set; } = null!;

    [Inject]
    private HeldPage HeldPage { get; set; } = null!;

    /// <summary>After two fingers, a gesture begins once all have left the glass.</summary>
    private bool IsAlone => _isEnabled && _canDragCount && Pointer.Touches.Count < 2;

    public void OnPointerClick(PointerEvent e)
    {
        if (!_isEnabled || _touchSeconds >= LongestTapSeconds || e.IsDragging)
        {
            return;
        }

        if (Model.IsZoomed)
        {
            // Pages don't turn then. But a book that rests needs its button to go on.
            if (IsAlone)
            {
                _taps[Location.Center].Attempt();
            }
        }
        else if (!Speech.Answer(e.Position))
        {
            _taps[Find(e.Position)].Attempt();
        }
    }

    public void OnBeginDrag(PointerEvent e)
    {
        if (IsAlone && !Model.IsZoomed)
        {
            _dragStart = e.PressPosition.X;
            var way = e.Position.X - e.PressPosition.X;
            _dragInfo.Direction = way < 0 ? Direction.Right : way > 0 ? Direction.Left : Direction.Tap;
            (_dragInfo.IsDragging, _dragInfo.Share, _isDragTold) = (way != 0, 0, true);
            StartDrag?.Invoke(_dragInfo);
        }
    }

    public void OnDrag(PointerEvent e)
    {
        if (IsAlone && _isDragTold)
        {
            _dragInfo.IsDragging = true;
            _dragInfo.Share = ShareOf(e.Position.X);
            Drag?.Invoke(_dragInfo);
        }
    }

    public void OnEndDrag(PointerEvent e)
    {
        _dragInfo.IsDragging = false;
        if (!_isDragTold)
        {
            return;
        }

        _isDragTold = false;
        var isFlick = _touchSeconds < LongestFlickSeconds && MathF.Abs(e.Position.X - _dragStart) >= _swipeDistance;
        _dragInfo.IsValidSwipe = IsAlone && !Model.IsZoomed && (isFlick || ShareOf(e.Position.X) >= 0.5f);
        if (HeldPage.IsHeld)
        {
            // It would hang in the air, however little time has passed since the last gesture.
            _endSwipe.Fire();
        }
        else if (IsAlone)
        {
            _endSwipe.Attempt();
        }
    }

    protected override void OnStart()
    {
        Objects.TouchInput = Node;
        Node.Active = Stage.IsInBookPlayerMode(); // Beside the closed book there is a menu.
        _swipeDistance = (int)Screen.Width * SwipePercent / 100;
        Stage.OnChangeToBackCoverMode += SwitchOff;
        Stage.OnChangeToBookPlayerMode += SwitchOn;
    }

    protected override void OnUpdate()
    {
        switch (Pointer.Touches.Count)
        {
            case > 1:
                // The book is being looked at from nearby.
                _canDragCount = false;
                return;
            case 1 when !Pointer.WentDown:
                _touchSeconds += Time.DeltaTime;
                break;
            default:
                (_canDragCount, _touchSeconds) = (true, 0);
                break;
        }

        foreach (var tap in _taps.Values)
        {
            tap.Tick(Time.DeltaTime);
        }

        _endSwipe.Tick(Time.DeltaTime);
    }

    protected override void OnDestroy()
    {
        Stage.OnChangeToBackCoverMode -= SwitchOff;
        Stage.OnChangeToBookPlayerMode -= SwitchOn;
    }

    private float ShareOf(float x) =>
        Math.Clamp((_dragInfo.Direction == Direction.Right ? _dragStart - x : x - _dragStart) / (Screen.Width * BookShareOfScreen), 0, 1);

    private Location Find(Vector2 position)
    {
        var place = Vector2.Zero;
        if (!Model.IsWorldPointWithinBookBounds(new(position.X, Screen.Height - position.Y, 0), ref place))
        {
            return Location.Center;
        }

        var bounds = Orientation.GetCurrentOrientation() == DeviceOrientation.PortraitAny ? PortraitBounds : LandscapeBounds;
        return place.X >= bounds[0] && place.X <= bounds[1] ? Location.Left
            : place.X >= bounds[2] && place.X <= bounds[3] ? Location.Right
            : Location.Center;
    }

    private void SwitchOff(object? sender, EventArgs e) => _isEnabled = false;

    private void SwitchOn(object? sender, EventArgs e) => _isEnabled = true;
}
