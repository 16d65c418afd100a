using System.Numerics;

namespace Zerin.Engine;

/// <summary>What the player did, as plain facts. A window or a test adds them between two steps.</summary>
public sealed class InputState
{
    /// <summary>The finger number that stands for the left mouse button.</summary>
    public const long Mouse = 0;

    private readonly List<InputFact> _later = [];
    private readonly List<Touch> _touches = [];
    private long? _primary;

    /// <summary>
    /// Of the primary pointer: the mouse, or the finger that came down first. One that only lies on the glass gives way to
    /// another.
    /// </summary>
    public Vector2 Position { get; private set; }
    public bool WentDown { get; private set; }
    public bool IsHeld { get; private set; }
    public bool WentUp { get; private set; }

    /// <summary>Whether the keyboard is this window's.</summary>
    public bool HasFocus { get; private set; } = true;

    /// <summary>The release of this step was none of the player's: the window lost the keyboard, or another finger came.</summary>
    public bool WasInterrupted { get; private set; }

    /// <summary>So was this one, and what the finger has done until then was not meant.</summary>
    public bool OnlyLay { get; private set; }

    /// <summary>False after the mouse has left the window, or a finger the glass.</summary>
    public bool IsOverWindow { get; private set; }

    /// <summary>All fingers on the glass; a held left button is one of them.</summary>
    public IReadOnlyList<Touch> Touches => _touches.Exists(static touch => touch.IsUndecided) ? _touches.FindAll(static touch => !touch.IsUndecided) : _touches;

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
        _later.Add(new(InputKind.Move) { At = position, Finger = finger });

    public void AddPress(Vector2 position, long finger = Mouse) =>
        _later.Add(new(InputKind.Press) { At = position, Finger = finger });

    public void AddRelease(Vector2 position, long finger = Mouse) =>
        _later.Add(new(InputKind.Release) { At = position, Finger = finger });

    /// <summary>The computer found out that it was no finger, or wants it for itself.</summary>
    public void AddCancel(long finger) => _later.Add(new(InputKind.Cancel) { Finger = finger });

    /// <summary>The mouse left the window.</summary>
    public void AddLeave() => _later.Add(new(InputKind.Leave));

    public void AddWheel(Vector2 turns) => _later.Add(new(InputKind.Wheel) { At = turns });

    public void AddText(string text) => _later.Add(new(InputKind.Text) { Text = text });

    public void AddComposition(string text) => _later.Add(new(InputKind.Composition) { Text = text });

    public void AddKey(Key key, bool isDown) => _later.Add(new(InputKind.Key) { Key = key, IsOn = isDown });

    public void AddFocus(bool hasFocus) => _later.Add(new(InputKind.Focus) { IsOn = hasFocus });

    internal Grip Grip { get; set; }

    internal bool IsFollowed => Grip is Grip.Followed or Grip.Kept && First.HasLeftStart;

    /// <summary>The step in which the player last did anything.</summary>
    internal long LastStep { get; private set; }

    /// <summary>The one that is the pointer. Without any, nothing is true of it.</summary>
    private Touch First => _primary is { } finger ? _touches[PlaceOf(finger)] : default;

    internal void BeginStep()
    {
        (WentDown, WentUp, WasInterrupted, OnlyLay, Wheel) = (false, false, false, false, default);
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

        while (_later is [var next, ..] && !MustWait(next))
        {
            if (next.Kind == InputKind.Press && LetRestingGo(next.At))
            {
                continue; // Their end is a step of its own.
            }

            _later.RemoveAt(0);
            Take(next);
            LastStep = Game.Current.StepCount;
        }

        if (_primary is not null && _touches.Exists(static touch => touch.IsUndecided))
        {
            Decide(First);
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
                Cancel(fact.Finger);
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
            _touches[place] = _touches[place].MovedTo(fact.At);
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

        var isInFront = Grip == Grip.Pressed && Game.Current.Pointers.IsGroundFor(fact.At);
        _touches.Add(new(fact.Finger, fact.At, default, TouchPhase.Began)
        {
            Start = fact.At,
            Since = Game.Current.Now,
            IsInFront = isInFront,
            IsUndecided = isInFront || MayGiveWay(fact.At),
        });
        if (_primary is null)
        {
            (_primary, Grip) = (fact.Finger, Grip.None);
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
            LeaveItAtThat();
        }
    }

    /// <summary>A palm on the ground would keep the whole game from all other fingers, and from the mouse.</summary>
    private bool LetRestingGo(Vector2 next)
    {
        var resting = _touches.FindAll(touch => touch.Finger == _primary ? Grip == Grip.None || Game.Current.Pointers.IsBrushedBeside(next) : touch.Lies);
        resting.ForEach(touch => LetGo(touch.Finger));
        return resting.Count > 0;
    }

    /// <summary>What is held stays held, but the pointer may be a hand that only lies there.</summary>
    private bool MayGiveWay(Vector2 next) => _primary is not null && Grip switch
    {
        Grip.Pressed => First.Lies || Game.Current.Pointers.MayBeBrushedBeside(next),
        Grip.Followed => !First.HasLeftStart,
        _ => false,
    };

    /// <summary>Finds out whether the pointer was meant, or a finger that came after it.</summary>
    private void Decide(Touch first)
    {
        if (Grip != Grip.Kept && _touches.FindIndex(touch => touch.IsUndecided && touch.IsMeantInsteadOf(first)) is >= 0 and var meant)
        {
            GiveWayTo(_touches[meant]);
        }
        else if (Grip == Grip.Kept || (first.HasLeftStart && !_touches.Exists(static touch => touch.IsInFront)))
        {
            LeaveItAtThat();
        }
    }

    /// <summary>The game hears of it from its beginning.</summary>
    private void GiveWayTo(Touch next)
    {
        _touches.Remove(next);
        if (next.Phase == TouchPhase.Ended)
        {
            _later.Insert(0, new(InputKind.Release) { At = next.Position, Finger = next.Finger });
        }

        _later.Insert(0, new(InputKind.Move) { At = next.Position, Finger = next.Finger });
        _later.Insert(0, new(InputKind.Press) { At = next.Start, Finger = next.Finger });
        LetGo(_primary ?? Mouse);
        OnlyLay = true;
    }

    private void LeaveItAtThat()
    {
        for (var i = 0; i < _touches.Count; i++)
        {
            _touches[i] = _touches[i] with { IsUndecided = false };
        }
    }

    private void Cancel(long finger)
    {
        if (finger == _primary && _touches.Exists(static touch => touch.IsUndecided))
        {
            GiveWayTo(_touches.Find(static touch => touch.IsUndecided));
        }
        else
        {
            LetGo(finger);
        }
    }

    /// <summary>For the game it is lifted, but not as a tap. It counts again when it comes back to the glass.</summary>
    private void LetGo(long finger)
    {
        var place = PlaceOf(finger);
        if (place < 0)
        {
            return;
        }

        if (finger == _primary)
        {
            (WasInterrupted, OnlyLay) = (true, !_touches[place].HasLeftStart);
        }

        _touches[place] = _touches[place] with { IsUndecided = false };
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
