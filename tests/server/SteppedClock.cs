namespace Kivo.Server.Tests;

internal sealed class SteppedClock : TimeProvider
{
    private DateTimeOffset _now = new(2030, 6, 1, 12, 0, 0, TimeSpan.Zero);

    public void Step(TimeSpan time) => _now += time;

    public override DateTimeOffset GetUtcNow() => _now;
}
