using System.Numerics;

namespace Kivo.Hearing;

/// <summary>The same sound at another rate of samples.</summary>
internal static class Resampler
{
    /// <summary>How many waves of the filter lie on each side.</summary>
    private const int Waves = 12;

    public static float[] Change(float[] samples, int from, int to)
    {
        if (from == to)
        {
            return samples;
        }

        // The places between two samples at which a new one lies come again and again.
        var common = (int)BigInteger.GreatestCommonDivisor(from, to);
        var (stride, places) = (from / common, to / common);
        var cut = Math.Min(1, to / (double)from) * 0.95;
        var reach = (int)Math.Ceiling(Waves / cut);
        var filters = Enumerable.Range(0, places).Select(place => FilterFor(stride * place % places / (double)places, cut, reach)).ToArray();
        var padded = new float[samples.Length + (2 * reach) + 1];
        samples.CopyTo(padded, reach);
        var result = new float[(int)((long)samples.Length * to / from)];
        for (var i = 0; i < result.Length; i++)
        {
            var first = (int)((long)i * stride / places);
            var filter = filters[i % places];
            var sum = 0f;
            for (var k = 0; k < filter.Length; k++)
            {
                sum += padded[first + k] * filter[k];
            }

            result[i] = sum;
        }

        return result;
    }

    /// <param name="place">Between two samples, from 0 to 1.</param>
    private static float[] FilterFor(double place, double cut, int reach)
    {
        var filter = new float[(2 * reach) + 1];
        for (var k = 0; k < filter.Length; k++)
        {
            var x = k - reach - place;
            var window = Math.Abs(x) < reach ? Math.Cos(Math.PI * x / (2 * reach)) : 0;
            filter[k] = (float)(cut * window * window * Sinc(cut * x));
        }

        return filter;
    }

    private static double Sinc(double x) => Math.Abs(x) < 1e-9 ? 1 : Math.Sin(Math.PI * x) / (Math.PI * x);
}
