using System.Globalization;
using Zerin.Engine;

/// <summary>Shows on its label how many pictures a second are drawn, for development.</summary>
public sealed class Fps : Component
{
    private const double NewestShare = 0.1;

    protected override void OnStart() => Loop.Forget(Measure(Token));

    private async Task Measure(CancellationToken ct)
    {
        var (last, smoothed) = (Time.RealNow, 1.0 / 60);
        while (!ct.IsCancellationRequested)
        {
            await Loop.EndOfFrame();
            var now = Time.RealNow;
            smoothed += (now - last - smoothed) * NewestShare;
            last = now;
            if (Get<Label>() is { } label)
            {
                label.Text = ((int)(1 / smoothed)).ToString(CultureInfo.InvariantCulture);
            }
        }
    }
}
