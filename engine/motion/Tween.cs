namespace Zerin.Engine;

/// <summary>
/// A movement of one value over game time. It begins in the step that makes it, reads its start value then, and goes
/// on while its node is inactive. A new movement of the same property takes over from the old one.
/// </summary>
public class Tween
{
    // Sums of step lengths miss round lengths by a hair.
    private protected const double ToleranceSeconds = 0.0001;

    private readonly Func<Action<float>>? _begin;
    private readonly TaskCompletionSource _ended = new();
    private Action<float>? _show;
    private Action? _onComplete;
    private Ease _ease;
    private float _overshoot = 1.7f;
    private float _delay;
    private int _times = 1;
    private bool _isBackAndForth;
    private double _time;
    private int _pass;
    private Part _part;

    internal Tween(object? target, string property, float seconds, Ease ease, Func<Action<float>>? begin)
    {
        Target = target;
        Property = property;
        Seconds = Math.Max(0, seconds);
        _ease = ease;
        _begin = begin;
        Game.Current.Tweens.Enlist(this);
    }

    private enum Part
    {
        Before,
        Moving,
        After,
    }

    /// <summary>Ends in every case: completed, killed, replaced, target gone. Flows go on in the next step.</summary>
    public Task Ended => _ended.Task;
    public bool IsRunning => !_ended.Task.IsCompleted;

    /// <summary>Length of one pass.</summary>
    public float Seconds { get; private protected set; }

    internal object? Target { get; }
    internal string Property { get; }

    /// <summary>Trembling is taken back when it is stopped: it would leave its target somewhere beside its place.</summary>
    internal bool ReturnsToStart { get; init; }

    /// <summary>With its start delay and all its passes.</summary>
    internal double SecondsInAll => _times < 0 && Seconds > 0
        ? double.PositiveInfinity
        : _delay + ((double)Seconds * Math.Abs(_times));

    /// <summary>Whether it moves its value right now.</summary>
    internal bool IsMoving { get; private set; }

    internal virtual bool IsTargetGone => Target is Node { IsAlive: false } or Component { IsAlive: false };

    /// <summary>Set for a part of a sequence, which moves it.</summary>
    internal Sequence? Owner { get; set; }

    // These belong to the runner.
    internal bool IsLate { get; set; }
    internal Tween? NextOfTarget { get; set; }

    /// <summary>
    /// Moves any value. Two movements of the same target and name replace each other; "place" also covers "place.x".
    /// </summary>
    public static Tween Value(
        object target, string name, Func<float> read, Action<float> write, float to, float seconds) =>
        Between(target, name, read, write, to, seconds, float.Lerp);

    /// <summary>The same for any kind of value that can be mixed.</summary>
    public static Tween Between<T>(
        object target, string name, Func<T> read, Action<T> write, T to, float seconds, Func<T, T, float, T> mix) =>
        new(target, name, seconds, Ease.QuadOut, () =>
        {
            var from = read();
            return share => write(share == 1 ? to : mix(from, to, share));
        });

    /// <summary>Stops every movement of exactly that object, within sequences too. Values stay as they are.</summary>
    public static void Kill(object target) => Game.Current.Tweens.Kill(target);

    /// <param name="overshoot">How far <see cref="Ease.BackOut"/> goes too far.</param>
    public Tween Eased(Ease ease, float overshoot = 1.7f)
    {
        (_ease, _overshoot) = (ease, overshoot);
        return this;
    }

    /// <summary>Begins later, and reads its start value then.</summary>
    public Tween After(float seconds)
    {
        _delay = Math.Max(0, seconds);
        return this;
    }

    /// <summary>-1 repeats for ever.</summary>
    public Tween Repeated(int times, bool backAndForth = false)
    {
        (_times, _isBackAndForth) = (times < 0 ? -1 : Math.Max(1, times), backAndForth);
        return this;
    }

    /// <summary>Not called for a movement that was killed or replaced.</summary>
    public Tween OnComplete(Action action)
    {
        _onComplete += action;
        return this;
    }

    /// <summary>Stops it where it is.</summary>
    public void Kill()
    {
        if (IsMoving && ReturnsToStart)
        {
            Show(0);
        }

        End();
    }

    /// <summary>
    /// Takes over the value if the movement begins within that time. The runner asks all before it moves any: what is
    /// replaced in this step must not complete in it.
    /// </summary>
    internal void BeginIfDue(double seconds)
    {
        if (_part == Part.Before && _time + seconds - _delay > ToleranceSeconds)
        {
            Begin();
        }
    }

    /// <summary>Goes on by itself.</summary>
    internal void Step(double seconds)
    {
        MoveTo(_time + seconds);
        if (_part == Part.After)
        {
            End();
        }
    }

    /// <summary>Shows the state at a time since its start. A sequence also goes backwards.</summary>
    internal void MoveTo(double time)
    {
        _time = time;
        var part = time >= SecondsInAll - ToleranceSeconds ? Part.After
            : time - _delay <= ToleranceSeconds ? Part.Before
            : Part.Moving;
        if (!IsRunning || (part == _part && part != Part.Moving))
        {
            return;
        }

        Begin();
        var isCompleted = part == Part.After;
        _part = part;
        ShowAt(isCompleted ? Math.Abs(_times) : part == Part.Before ? 0 : (time - _delay) / Seconds);
        if (part != Part.Moving)
        {
            LetGo();
        }

        if (isCompleted && IsRunning && _part == Part.After)
        {
            Guard.Run(static tween => tween._onComplete?.Invoke(), this, "what follows a movement");
        }
    }

    internal virtual void KillPartsOf(object target)
    {
        if (ReferenceEquals(Target, target))
        {
            Kill();
        }
    }

    internal virtual void End()
    {
        LetGo();
        Game.Current.Context.Complete(_ended);
    }

    private protected virtual void Show(float share) => _show?.Invoke(share);

    /// <summary>Called between two passes.</summary>
    private protected virtual void EndPass(bool backAndForth, bool wasForward) { }

    private void Begin()
    {
        if (IsMoving)
        {
            return;
        }

        IsMoving = true;
        Game.Current.Tweens.TakeOver(this);
        _show ??= _begin?.Invoke();
    }

    private void LetGo()
    {
        if (IsMoving)
        {
            IsMoving = false;
            Game.Current.Tweens.LetGo(this);
        }
    }

    private void ShowAt(double passes)
    {
        var pass = (int)Math.Min(passes, _times < 0 ? int.MaxValue : _times - 1);
        for (; _pass < pass && IsRunning; _pass++)
        {
            EndPass(_isBackAndForth, wasForward: !_isBackAndForth || _pass % 2 == 0);
        }

        _pass = pass;
        var share = (float)(passes - pass);
        Show(_ease.Curve(_isBackAndForth && pass % 2 == 1 ? 1 - share : share, _overshoot));
    }
}
