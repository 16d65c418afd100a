using Newtonsoft.Json.Linq;
using Zerin.Engine;

namespace ContentPack.Stage;

/// <summary>Goes near where something small happens, and back again.</summary>
internal sealed class StageCamera
{
    private const float Middle = 540;
    private const float HalfWidth = 960;
    private const float Nearness = 1.8f;
    private const float MostNearness = 2.4f;
    private const float Little = 120;
    private const int Steps = 29;
    private const float Margin = 40;
    private const double Seconds = 0.7;

    private readonly Track _views = new();
    private (float X, float Y, float Near) _now = (0, Middle, 1);

    public JArray? Views => _views.IsEmpty ? null : _views.Keys;

    /// <param name="actor">All of it is seen, with what stands on it.</param>
    /// <param name="others">Are seen whole or not at all, but for snowflakes and the like.</param>
    public void Near(StageActor actor, IEnumerable<StageActor> others, double at)
    {
        var neighbours = others.Where(other => other != actor && other.Height > Little && MathF.Abs(other.Place.X) < HalfWidth).ToArray();
        var most = MathF.Min(MostNearness, 2 * Middle / (actor.Top - actor.Place.Y + Margin));
        var view = (from near in Enumerable.Range(0, Steps).Select(step => float.Lerp(1, most, step / (Steps - 1f)))
                    from aside in new[] { 0, 0.1f, -0.1f, 0.2f, -0.2f, 0.3f, -0.3f, 0.4f, -0.4f }
                    let seen = ViewOf(actor, near, aside)
                    where neighbours.All(other => IsWholeOrOut(other, seen)) && IsWhole(actor, seen)
                    orderby MathF.Abs(near - Nearness) + MathF.Abs(aside)
                    select seen).FirstOrDefault((0, Middle, 1));
        Go(at, view);
    }

    public void Far(double at) => Go(at, (0, Middle, 1));

    /// <summary>Never beyond the edges of the stage.</summary>
    private static (float X, float Y, float Near) ViewOf(StageActor actor, float near, float aside)
    {
        var (x, y) = (HalfWidth - (HalfWidth / near), Middle / near);
        return (Math.Clamp(actor.Place.X + (aside * HalfWidth), -x, x), Math.Clamp((actor.Place.Y + actor.Top) / 2, y, (2 * Middle) - y), near);
    }

    private static bool IsWhole(StageActor actor, (float X, float Y, float Near) view) =>
        MathF.Abs(actor.Place.X - view.X) + (actor.Width / 2) <= HalfWidth / view.Near && actor.Top <= view.Y + (Middle / view.Near);

    private static bool IsWholeOrOut(StageActor actor, (float X, float Y, float Near) view) =>
        MathF.Abs(actor.Place.X - view.X) - (actor.Width / 2) >= HalfWidth / view.Near || IsWhole(actor, view);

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
