using Newtonsoft.Json.Linq;
using Zerin.Engine;

namespace ContentPack.Stage;

/// <summary>The keys of one movement, in their order.</summary>
internal sealed class Track
{
    private double _end;

    public JArray Keys { get; } = [];
    public bool IsEmpty => Keys.Count == 0;

    public static double Round(double seconds) => Math.Round(seconds, 2);

    /// <summary>That moment, or the end of what goes on then.</summary>
    public double Free(double at) => Math.Max(at, _end);

    /// <summary>From that moment on, all that is known so far happens so much higher.</summary>
    /// <returns>False if nothing is.</returns>
    public bool Raise(double from, float by)
    {
        var keys = Keys.Where(key => (double)key[0]! >= Round(from)).ToArray(); // Each begins with its second.
        Array.ForEach(keys, key => key[2] = (float)key[2]! + by);
        return keys.Length > 0;
    }

    public void Add(double at, Ease? ease, params ReadOnlySpan<float> values)
    {
        var key = new JArray { Round(at) };
        foreach (var value in values)
        {
            key.Add(MathF.Round(value, 3));
        }

        if (ease is not null)
        {
            key.Add($"{ease}");
        }

        Keys.Add(key);
        _end = at;
    }
}
