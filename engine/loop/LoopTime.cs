using R3;

namespace Zerin.Engine;

/// <summary>Game time for whoever takes a <see cref="TimeProvider"/>. Its timers ring on the loop.</summary>
internal sealed class LoopTime : TimeProvider
{
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() => (long)(Game.Current.Now * TimeSpan.TicksPerSecond);

    public override DateTimeOffset GetUtcNow() => Game.Current.Devices.Clock.UtcNow;

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new LoopTimer(callback, state);
        timer.Change(dueTime, period);
        return timer;
    }

    private sealed class LoopTimer(TimerCallback callback, object? state) : ITimer, IFrameRunnerWorkItem
    {
        private const double ToleranceSeconds = 0.0001;

        private double _rings = double.PositiveInfinity;
        private double _period;
        private bool _isListed;

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            _rings = dueTime < TimeSpan.Zero ? double.PositiveInfinity : Game.Current.Now + dueTime.TotalSeconds;
            _period = period.TotalSeconds;
            if (!_isListed && double.IsFinite(_rings))
            {
                _isListed = true;
                Game.Current.FrameWork.Add(this);
            }

            return true;
        }

        public bool MoveNext(long frameCount)
        {
            if (Game.Current.Now >= _rings - ToleranceSeconds)
            {
                _rings = _period > 0 ? _rings + _period : double.PositiveInfinity;
                Guard.Run(static timer => timer.Ring(), this, "a timer");
            }

            _isListed = double.IsFinite(_rings);
            return _isListed;
        }

        public void Dispose() => _rings = double.PositiveInfinity;

        public ValueTask DisposeAsync()
        {
            Dispose();
            return default;
        }

        private void Ring() => callback(state);
    }
}
