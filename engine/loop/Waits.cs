namespace Zerin.Engine;

/// <summary>All that waits, asked once a step in the order in which the waits were made.</summary>
internal sealed class Waits
{
    private readonly List<Wait> _waits = [];
    private readonly List<Wait> _dueNow = [];
    private List<Wait> _forPicture = [];
    private List<Wait> _afterPicture = [];

    private long _step;

    public Task Until(double seconds, CancellationToken ct) =>
        Start(new TaskWait { SecondsLeft = seconds, Token = ct });

    public Task Until(Func<bool> condition, CancellationToken ct) =>
        Start(new TaskWait { Condition = condition, Token = ct });

    public Task EndOfFrame()
    {
        var wait = new TaskWait();
        AddForPicture(wait);
        return wait.Task;
    }

    public void Add(Wait wait)
    {
        wait.FirstStep = _step + 1;
        _waits.Add(wait);
    }

    /// <summary>For what goes on after the next picture was drawn.</summary>
    public void AddForPicture(Wait wait) => _forPicture.Add(wait);

    /// <summary>Opens a step: what begins to wait from here on is not looked at before the next one.</summary>
    public void BeginStep() => _step++;

    public void Step(float stepSeconds)
    {
        var kept = 0;
        // The count is read each time, as a condition may begin a wait of its own.
        for (var i = 0; i < _waits.Count; i++)
        {
            var wait = _waits[i];
            if (wait.FirstStep <= _step && wait.IsOver(stepSeconds))
            {
                _dueNow.Add(wait);
            }
            else
            {
                _waits[kept++] = wait;
            }
        }

        _waits.RemoveRange(kept, _waits.Count - kept);
        Finish(_dueNow);
    }

    public void FrameWasDrawn()
    {
        (_forPicture, _afterPicture) = (_afterPicture, _forPicture);
        Finish(_afterPicture);
    }

    private static void Finish(List<Wait> waits)
    {
        for (var i = 0; i < waits.Count; i++)
        {
            waits[i].Finish();
        }

        waits.Clear();
    }

    private Task Start(TaskWait wait)
    {
        Add(wait);
        return wait.Task;
    }
}
