namespace Zerin.BookPlayer.V3;

/// <summary>
/// A gesture that is kept from coming too soon after another one. What comes a little too soon waits its turn; what comes much
/// too soon is a slip of the finger.
/// </summary>
/// <param name="bufferDuration">Seconds for which it holds back the others, and itself.</param>
/// <param name="threshold">How many of them may be left for a gesture to wait.</param>
internal sealed class BufferedAction(float bufferDuration, float threshold, Action action)
{
    private float _remainingTime;
    private bool _markedForExecution;

    /// <summary>What else holds it back.</summary>
    public IReadOnlyList<BufferedAction> Dependents { get; set; } = [];

    private float HighestRemainingTime => Dependents.Append(this).Max(static one => one._remainingTime);

    private float HighestBuffer => Dependents.Append(this).Max(static one => one._remainingTime - one.Threshold);

    private float Threshold => threshold;

    public void Attempt()
    {
        if (HighestRemainingTime <= 0)
        {
            Fire();
        }
        else if (HighestBuffer <= 0)
        {
            _markedForExecution = true;
        }
    }

    public void Tick(float seconds)
    {
        _remainingTime -= seconds;
        if (_markedForExecution && HighestRemainingTime <= 0)
        {
            Fire();
        }
    }

    /// <summary>For a gesture that can't wait. It holds back what follows all the same.</summary>
    public void Fire()
    {
        _markedForExecution = false;
        _remainingTime = bufferDuration;
        action();
    }
}
