using System.Numerics;

namespace Zerin.Engine;

/// <summary>What the player did, as plain facts. A window or a test adds them between two steps.</summary>
public sealed class InputState
{
    /// <summary>The finger number that stands for the left mouse button.</summary>
    public const long Mouse = 0;

    // A palm rests longer than any tap takes, and shifts a little. In seconds and pixels.
    private const double LongestTapSeconds = 1;
    private const float LongestShift = 30;

    // A hand lies down on the frame before one of its fingers taps.
    private const float EdgeWidth = 50;

    private readonly Queue<InputFact> _later = new();
    private readonly List<Touch> _touches = [];
    private long? _primary;

    /// <summary>
    /// Of the primary pointer: the mouse, or the finger that came down first. One that only rests on the glass gives way to the
    /// next.
    /// </summary>
    public Vector2 Position { get; private set; }
    public bool WentDown { get; private set; }
    public bool IsHeld { get; private set; }
    public bool WentUp { get; private set; }

    /// <summary>Whether the keyboard is this window's.</summary>
    public bool HasFocus { get; private set; } = true;

    /// <summary>The release of this step was none of the player's: the window lost the keyboard, or another finger came.</summary>
    public bool WasInterrupted { get; private set; }

    /// <summary>False after the mouse has left the window, or a finger the glass.</summary>
    public bool IsOverWindow { get; private set; }

    /// <summary>All fingers on the glass; a held left button is one of them.</summary>
    public IReadOnlyList<Touch> Touches => _touches;

    /// <summary>Turns of the wheel in this step.</summary>
    public Vector2 Wheel { get; private set; }

    /// <summary>
    /// Text and keys of this step in the order in which they were typed, repeats of a held key included. A text field
    /// takes them out: what follows an Enter may belong to the next one.
    /// </summary>
    public Queue<KeyStroke> Strokes { get; } = new();

    /// <summary>Characters that are still being put together, by an accent key for example.</summary>
    public string Composition { get; private set; } = "";
    public HashSet<Key> KeysDown { get; } = [];
    public HashSet<Key> KeysHeld { get; } = [];

    public void AddMove(Vector2 position, long finger = Mouse) =>
        _later.Enqueue(new(InputKind.Move) { At = position, Finger = finger });

    public void AddPress(Vector2 position, long finger = Mouse) =>
        _later.Enqueue(new(InputKind.Press) { At = position, Finger = finger });

    public void AddRelease(Vector2 position, long finger = Mouse) =>
        _later.Enqueue(new(InputKind.Release) { At = position, Finger = finger });

    /// <summary>The computer found out that it was no finger, or wants it for itself.</summary>
    public void AddCancel(long finger) => _later.Enqueue(new(InputKind.Cancel) { Finger = finger });

    /// <summary>The mouse left the window.</summary>
    public void AddLeave() => _later.Enqueue(new(InputKind.Leave));

    public void AddWheel(Vector2 turns) => _later.Enqueue(new(InputKind.Wheel) { At = turns });

    public void AddText(string text) => _later.Enqueue(new(InputKind.Text) { Text = text });

    public void AddComposition(string text) => _later.Enqueue(new(InputKind.Composition) { Text = text });

    public void AddKey(Key key, bool isDown) => _later.Enqueue(new(InputKind.Key) { Key = key, IsOn = isDown });

    public void AddFocus(bool hasFocus) => _later.Enqueue(new(InputKind.Focus) { IsOn = hasFocus });

    /// <summary>The press of the primary pointer met somebody who answers it.</summary>
    internal bool IsAnswered { get; set; }

    /// <summary>The step in which the player last did anything.</summary>
    internal long LastStep { get; private set; }

    internal void BeginStep()
    {
        (WentDown, WentUp, WasInterrupted, Wheel) = (false, false, false, default);
        KeysDown.Clear();
        Strokes.Clear();
        for (var i = _touches.Count - 1; i >= 0; i--)
        {
            if (_touches[i].Phase == TouchPhase.Ended)
            {
                _touches.RemoveAt(i);
            }
            else
            {
                _touches[i] = _touches[i] with { Phase = TouchPhase.Resting, Delta = default };
            }
        }

        while (_later.TryPeek(out var next) && !MustWait(next))
        {
            if (next.Kind == InputKind.Press && LetRestingGo())
            {
                continue; // Their end is a step of its own.
            }

            _later.Dequeue();
            Take(next);
            LastStep = Game.Current.StepCount;
        }
    }

    /// <summary>
    /// A press and a release of one finger fall into different steps, however fast the tap was, and each step sees the
    /// place where it happened. A press also waits for what was typed before it: it may take the keyboard away from the field;
    /// and for the game's answer to another one.
    /// </summary>
    private bool MustWait(InputFact next)
    {
        switch (next.Kind)
        {
            case InputKind.Press:
                return WentDown || Strokes.Count > 0 || _touches.Exists(static touch => touch.Phase == TouchPhase.Ended);
            case InputKind.Move or InputKind.Release or InputKind.Cancel:
                return PlaceOf(next.Finger) is >= 0 and var place && _touches[place].Phase is TouchPhase.Began or TouchPhase.Ended;
            case InputKind.Focus:
                return WentDown || WentUp;
            default:
                return false;
        }
    }

    private void Take(InputFact fact)
    {
        switch (fact.Kind)
        {
            case InputKind.Move:
                Move(fact);
                break;
            case InputKind.Press:
                Press(fact);
                break;
            case InputKind.Release:
                Move(fact);
                Release(fact.Finger);
                break;
            case InputKind.Cancel:
                LetGo(fact.Finger);
                break;
            case InputKind.Leave:
                IsOverWindow = false;
                break;
            case InputKind.Wheel:
                Wheel += fact.At;
                break;
            case InputKind.Text:
                Composition = "";
                Strokes.Enqueue(new(null, fact.Text));
                break;
            case InputKind.Composition:
                Composition = fact.Text;
                break;
            case InputKind.Key:
                TakeKey(fact);
                break;
            case InputKind.Focus:
                ChangeFocus(fact.IsOn);
                break;
        }
    }

    private void Move(InputFact fact)
    {
        var place = PlaceOf(fact.Finger);
        if (place >= 0)
        {
            var touch = _touches[place];
            _touches[place] = touch with
            {
                Position = fact.At,
                Delta = touch.Delta + fact.At - touch.Position,
                Phase = TouchPhase.Moved,
                HasLeftStart = touch.HasLeftStart || Vector2.Distance(fact.At, touch.Start) > LongestShift,
            };
        }

        if (fact.Finger == (_primary ?? Mouse))
        {
            Position = fact.At;
            IsOverWindow = true;
        }
    }

    private void Press(InputFact fact)
    {
        if (PlaceOf(fact.Finger) >= 0)
        {
            return;
        }

        _touches.Add(new(fact.Finger, fact.At, default, TouchPhase.Began) { Start = fact.At, Since = Game.Current.Now });
        if (_primary is null)
        {
            (_primary, IsAnswered) = (fact.Finger, false);
            (Position, WentDown, IsHeld, IsOverWindow) = (fact.At, true, true, true);
        }
    }

    private void Release(long finger)
    {
        var place = PlaceOf(finger);
        if (place < 0)
        {
            return;
        }

        _touches[place] = _touches[place] with { Phase = TouchPhase.Ended };
        if (finger == _primary)
        {
            _primary = null;
            (WentUp, IsHeld, IsOverWindow) = (true, false, finger == Mouse);
        }
    }

    /// <summary>A palm on the edge would keep the whole game from all other fingers, and from the mouse.</summary>
    private bool LetRestingGo()
    {
        var resting = _touches.FindAll(touch => (touch.Finger == _primary && !IsAnswered) ||
            (!touch.HasLeftStart && (IsAtEdge(touch.Start) || Game.Current.Now - touch.Since > LongestTapSeconds)));
        resting.ForEach(touch => LetGo(touch.Finger));
        return resting.Count > 0;
    }

    private static bool IsAtEdge(Vector2 place) => Vector2.Clamp(place, new(EdgeWidth), Screen.Size - new Vector2(EdgeWidth)) != place;

    /// <summary>For the game it is lifted, but not as a tap. It counts again when it comes back to the glass.</summary>
    private void LetGo(long finger)
    {
        WasInterrupted |= finger == _primary;
        Release(finger);
    }

    private void TakeKey(InputFact fact)
    {
        if (!fact.IsOn)
        {
            KeysHeld.Remove(fact.Key);
            return;
        }

        Strokes.Enqueue(new(fact.Key, ""));
        if (KeysHeld.Add(fact.Key))
        {
            KeysDown.Add(fact.Key);
        }
    }

    private void ChangeFocus(bool hasFocus)
    {
        HasFocus = hasFocus;
        if (!hasFocus)
        {
            // The releases go to another window, so nothing may stay held.
            foreach (var touch in _touches.ToArray())
            {
                LetGo(touch.Finger);
            }

            KeysHeld.Clear();
            Composition = "";
        }

        Game.Current.Life.Focus(hasFocus);
    }

    private int PlaceOf(long finger)
    {
        for (var i = 0; i < _touches.Count; i++)
        {
            if (_touches[i].Finger == finger)
            {
                return i;
            }
        }

        return -1;
    }
}
