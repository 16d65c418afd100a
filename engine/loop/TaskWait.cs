/*
 * Turns a wait that is asked once a step into a Task. IsOver counts the time down or asks the
 * condition, and Finish then settles the task as cancelled, failed or completed, in that order of
 * precedence. Waits calls Finish after it has asked all waits, so code that goes on does not run
 * inside that loop.
 */
namespace Zerin.Engine;

/// <summary>The wait of a task for a length of game time or for a condition.</summary>
internal sealed class TaskWait : Wait
{
    // Sums of 32-bit step lengths miss round lengths by a hair.
    private const double ToleranceSeconds = 0.0001;

    private readonly TaskCompletionSource _source = new();
    private Exception? _conditionError;

    public Task Task => _source.Task;
    public double SecondsLeft { get; set; }
    public Func<bool>? Condition { get; init; }
    public CancellationToken Token { get; init; }

    public override bool IsOver(float stepSeconds)
    {
        SecondsLeft -= stepSeconds;
        if (Token.IsCancellationRequested)
        {
            return true;
        }

        if (Condition is null)
        {
            // With 0.1 seconds and steps of 0.05 the second step leaves about 0, which is below
            // the tolerance, so no third step is needed.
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

    public override void Finish()
    {
        // The token is read again, so one cancelled after IsOver still cancels the task.
        if (Token.IsCancellationRequested)
        {
            _source.TrySetCanceled(Token);
        }
        else if (_conditionError is not null)
        {
            _source.TrySetException(_conditionError);
        }
        else
        {
            _source.TrySetResult();
        }
    }
}
