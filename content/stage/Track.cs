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
