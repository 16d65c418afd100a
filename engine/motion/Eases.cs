/*
 * Bends a share of time into a share of the way, for tweens, keys and swings alike. Curve clamps
 * the share first, so all eases begin at 0 and end at 1, though BackOut can pass 1 in between.
 */
namespace Zerin.Engine;

/// <summary>The curves behind <see cref="Ease"/>: from a share of the time to a share of the way.</summary>
public static class Eases
{
    public static float Curve(this Ease ease, float share, float overshoot = 1.7f)
    {
        var t = Math.Clamp(share, 0, 1);
        var left = 1 - t;
        // BackOut is beyond 1 while overshoot * t is greater than left: at 0.5 it gives 1 - 0.25 *
        // (0.5 - 0.85) = 1.0875.
        return ease switch
        {
            Ease.Linear => t,
            Ease.QuadIn => t * t,
            Ease.QuadOut => 1 - (left * left),
            Ease.QuadInOut => t < 0.5f ? 2 * t * t : 1 - (2 * left * left),
            Ease.CubicOut => 1 - (left * left * left),
            Ease.CubicInOut => t < 0.5f ? 4 * t * t * t : 1 - (4 * left * left * left),
            Ease.SineIn => t >= 1 ? 1 : 1 - MathF.Cos(t * MathF.PI / 2),
            Ease.SineInOut => (1 - MathF.Cos(t * MathF.PI)) / 2,
            Ease.ExpoInOut => ExpoInOut(t),
            Ease.BounceOut => BounceOut(t),
            Ease.BackOut => 1 - (left * left * (left - (overshoot * t))),
            _ => throw new ArgumentOutOfRangeException(nameof(ease), ease, "There is no such ease."),
        };
    }

    /// <summary>
    /// The powers alone would give about 0.0005 at the start and 0.9995 at the end, so both ends
    /// are set by hand.
    /// </summary>
    private static float ExpoInOut(float t) => t switch
    {
        <= 0 => 0,
        >= 1 => 1,
        < 0.5f => MathF.Pow(2, (20 * t) - 10) / 2,
        _ => 1 - (MathF.Pow(2, 10 - (20 * t)) / 2),
    };

    // Four hops, each a quarter as high as the one before.
    private static float BounceOut(float t)
    {
        const float Steepness = 7.5625f;
        const float Hop = 1 / 2.75f;
        // Each hop is a parabola with its lowest point at middle and floor. Neighbours meet at 1:
        // where t is Hop, the first gives 7.5625 / (2.75 * 2.75) = 1 and the second 0.25 + 0.75.
        var (middle, floor) = t switch
        {
            < Hop => (0, 0f),
            < 2 * Hop => (1.5f * Hop, 0.75f),
            < 2.5f * Hop => (2.25f * Hop, 0.9375f),
            _ => (2.625f * Hop, 0.984375f),
        };
        return t >= 1 ? 1 : (Steepness * (t - middle) * (t - middle)) + floor;
    }
}
