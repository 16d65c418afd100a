namespace Zerin.Engine;

/// <summary>The waits of all running tasks, tested once a step in the order in which they were made.</summary>
internal sealed class Waits
{
    // Sums of 32-bit step lengths miss round lengths by a hair.
    private const double ToleranceSeconds = 0.0001;

    private readonly List<Wait> _waits = [];
    private readonly List<Wait> _dueNow = [];
    private readonly List<TaskCompletionSource> _endOfFrame = [];

    private long _step;

    public Task Until(double seconds, CancellationToken ct) =>
        Add(new Wait { FirstStep = _step + 1, SecondsLeft = seconds, Token = ct });

    public Task Until(Func<bool> condition, CancellationToken ct) =>
        Add(new Wait { FirstStep = _step + 1, Condition = condition, Token = ct });

    /// <summary>Opens a step: what begins to wait from here on is not looked at before the next one.</summary>
    public void BeginStep() => _step++;

    public Task EndOfFrame()
    {
        var end = new TaskCompletionSource();
        _endOfFrame.Add(end);
        return end.Task;
    }

    public void Step(float stepSeconds)
    {
        _dueNow.Clear();
        _waits.RemoveAll(wait =>
        {
            var isOver = wait.FirstStep <= _step && wait.IsOver(stepSeconds);
            if (isOver)
            {
                _dueNow.Add(wait);
            }

            return isOver;
        });
        foreach (var wait in _dueNow)
        {
            wait.Finish();
        }
    }

    public void FrameWasDrawn()
    {
        if (_endOfFrame.Count == 0)
        {
            return;
        }

        var ended = _endOfFrame.ToArray();
        _endOfFrame.Clear();
        foreach (var end in ended)
        {
            end.SetResult();
        }
    }

    private Task Add(Wait wait)
    {
        _waits.Add(wait);
        return wait.Source.Task;
    }

    private sealed class Wait
    {
        private Exception? _conditionError;

        public TaskCompletionSource Source { get; } = new();
        public long FirstStep { get; init; }
        public double SecondsLeft { get; set; }
        public Func<bool>? Condition { get; init; }
        public CancellationToken Token { get; init; }

        public bool IsOver(float stepSeconds)
        {
            SecondsLeft -= stepSeconds;
            if (Token.IsCancellationRequested)
            {
                return true;
            }

            if (Condition is null)
            {
                return SecondsLeft < ToleranceSeconds;
            }

            try
            {
                return Condition();
            }
#pragma warning disable CA1031 // The error belongs to the task that waits, which gets it from Finish.
            catch (Exception e)
#pragma warning restore CA1031
            {
                _conditionError = e;
                return true;
            }
        }

        public void Finish()
        {
            if (Token.IsCancellationRequested)
            {
                Source.TrySetCanceled(Token);
            }
            else if (_conditionError is not null)
            {
                Source.TrySetException(_conditionError);
            }
            else
            {
                Source.TrySetResult();
            }
        }
    }
}
