using App.Activities.Books.Player;
using Zerin.BookPlayer.V3.Interfaces;
using Zerin.Engine;
using Zerin.TorvikIoc.Core.V1;

namespace Zerin.BookPlayer.V3;

/// <summary>
/// Runs while all systems are ready: a page waits for its voice. Sounds follow the same steps, so the two never drift apart.
/// </summary>
public sealed class ECSTimelineController : Component, IECSTimelineController
{
    private const float SecondsOnBackCover = 3;

    private readonly ECSTimelineState _state = new();
    private FacadeSystemRunner? _runner;
    private bool _hasBookFinished;
    private float _time;
    private float _effectiveTime;
    private EffectiveTimeMode _effectiveTimeMode;
    private string? _timeline;
    private (double Start, double End)[] _words = [];
    private double _lastWord;
    private bool _isAllSaid;

    // What was asked for while a system wasn't ready. The last wish counts.
    private Action? _wish;

    public event EventHandler<EndBookActivityArgs>? OnAllSaid;

    public event EventHandler<EndBookActivityArgs>? OnBookEnd;

    public TimelineDirector Director { get; private set; } = new();

    public TimelineState CurrentState => _state.CurrentState;

    public bool IsWound { get; set; }

    /// <summary>Where the child wants a rewind to end, for whoever started it.</summary>
    public (double Target, double Jump) Rewinding { get; private set; }

    [Inject]
    private IECSBookPlayerAPIService Book { get; set; } = null!; // The container fills all three.

    [Inject]
    private IBookPlayerState Stage { get; set; } = null!;

    [Inject]
    private IBookContextGetter ContextGetter { get; set; } = null!;

    public void SystemStart()
    {
        Stage.OnChangeToBackCoverMode += FinishSoon;
        _runner = new FacadeSystemRunner(ContextGetter.GetBookContext().Services.Resolve<IECSSystemRunner>());
        _state.CurrentState = TimelineState.BeginBookActivity;
        _effectiveTimeMode = EffectiveTimeMode.OnlyPlay;
        Director = new TimelineDirector { Duration = Book.Duration };
        _words = [.. Book.EntitiesContainingType("highlight").Select(static word => (word.Number("highlight", "start_time"), word.Number("highlight", "end_time")))];
        _lastWord = _words.Select(static word => word.End).DefaultIfEmpty(Director.Duration).Max();
        ChangeTimeline("standard");
    }

    public void ChangeTimeline(string name)
    {
        if (_timeline != name)
        {
            _timeline = name;
            _runner?.SystemStart(_state);
        }
    }

    public bool TimelineInitialized()
    {
        if (_runner is null)
        {
            Log.Error("System Runner is null! This should not happen!");
            return false;
        }

        return _runner.SystemInitialized();
    }

    public void PlayTimeline() => Change(TimelineState.Play);

    public void PauseTimeline() => Change(TimelineState.Pause);

    public void RewindTimeline(double toTime, double jumpTime)
    {
        // A page that is let go while its voice is still on its way falls as soon as that has come.
        Rewinding = (toTime, jumpTime);
        Change(TimelineState.Rewind);
    }

    public void SetTimeValue(double currentTime)
    {
        _state.CurrentState = TimelineState.Scrub;
        _wish = null;
        _effectiveTime += SilenceUntil(currentTime);
        _time = (float)currentTime;
        Director.Time = _time;
        ForceSystemUpdate();
    }

    public double GetTimeValue() => _time;

    public void ForceSystemUpdate()
    {
        if (TimelineInitialized())
        {
            if (_wish is { } wish)
            {
                _wish = null;
                wish();
            }

            Advance(Time.DeltaTime);
            Tick();
        }

        if (OnBookEnd is not null && !IsWound && Director.Duration <= _time)
        {
            FinishBook();
        }
    }

    public void FinishBook()
    {
        if (!_hasBookFinished)
        {
            _hasBookFinished = true;
            OnBookEnd?.Invoke(this, new(_effectiveTime, (float)Director.Duration));
        }
    }

    public void SetEffectiveTimeMode(EffectiveTimeMode mode) => _effectiveTimeMode = mode;

    protected override void OnUpdate()
    {
        if (_runner is not null)
        {
            ForceSystemUpdate();
        }
    }

    protected override void OnDestroy()
    {
        Stage.OnChangeToBackCoverMode -= FinishSoon;
        _runner?.SystemEnd(_state);
    }

    private void Change(TimelineState state)
    {
        if (!TimelineInitialized())
        {
            _wish = () => Change(state);
            return;
        }

        _wish = null;
        _state.CurrentState = state;
        Tick();
    }

    /// <summary>Whoever turns a page on which everything is said has missed nothing.</summary>
    private float SilenceUntil(double time) =>
        time > _time && _words.Length > 0 && !Array.Exists(_words, word => word.Start < time && word.End > _time) ? (float)time - _time : 0;

    private void Advance(float seconds)
    {
        _time += CurrentState switch
        {
            TimelineState.Play => seconds,
            TimelineState.Rewind => -seconds,
            _ => 0,
        };
        _effectiveTime += _effectiveTimeMode == EffectiveTimeMode.All || CurrentState == TimelineState.Play ? seconds : 0;
        var wasAllSaid = _isAllSaid;
        _isAllSaid = CurrentState == TimelineState.Play && _time >= _lastWord;
        if (_isAllSaid && !wasAllSaid)
        {
            OnAllSaid?.Invoke(this, new(_effectiveTime + (float)Director.Duration - _time, (float)Director.Duration));
        }
    }

    private void Tick()
    {
        Director.Time = _time;
        _runner?.UpdateSystems(_time, _state);
    }

    private void FinishSoon(object? sender, EventArgs e) => Loop.Forget(FinishSoon(_time, Token));

    /// <summary>Unless the child has gone back into the book meanwhile.</summary>
    private async Task FinishSoon(float from, CancellationToken ct)
    {
        await Loop.Seconds(SecondsOnBackCover, ct);
        await Loop.Until(() => !IsWound, ct);
        if (_time >= from)
        {
            FinishBook();
        }
    }
}
