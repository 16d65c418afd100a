using Newtonsoft.Json.Linq;
using Zerin.Engine;

namespace ContentPack.Stage;

/// <summary>Goes near where something small happens, and back again.</summary>
internal sealed class StageCamera
{
    private const float Middle = 540;
    private const float HalfWidth = 960;
    private const float Nearness = 1.8f;
    private const float Margin = 40;
    private const double Seconds = 0.7;

    private readonly Track _views = new();
    private (float X, float Y, float Near) _now = (0, Middle, 1);

    public JArray? Views => _views.IsEmpty ? null : _views.Keys;

    public void Near(StageActor actor, double at)
    {
        // All of it is seen, with what stands on it.
        var height = actor.Top - actor.Place.Y;
        var near = MathF.Min(Nearness, 2 * Middle / (height + Margin));
        // Never beyond the edges of the stage.
        var (x, y) = (HalfWidth - (HalfWidth / near), Middle / near);
        Go(at, (Math.Clamp(actor.Place.X, -x, x), Math.Clamp(actor.Place.Y + (height / 2), y, (2 * Middle) - y), near));
    }

    public void Far(double at) => Go(at, (0, Middle, 1));

    private void Go(double at, (float X, float Y, float Near) view)
    {
        if (view == _now)
        {
            return;
        }

        at = _views.Free(at);
        _views.Add(at, null, _now.X, _now.Y, _now.Near);
        _now = view;
        _views.Add(at + Seconds, Ease.SineInOut, view.X, view.Y, view.Near);
    }
}
