using System.Numerics;

namespace App.LearningPath.Worlds;

/// <summary>
/// The way through a world: its places from left to right and the line that winds from one to the next. In pixels from
/// the strip's upper left corner; 100 of them are one unit.
/// </summary>
public sealed class Way
{
    private const float StartX = 290;
    private const float FirstX = 590;
    private const float Distance = 330;
    private const float AfterLast = 230;
    private const float Margin = 140;
    private const float Beyond = 400;
    private const float ShortestWidth = 2800;

    // Up and down, but never twice the same way on one screen.
    private static readonly float[] Heights = [905, 834, 922, 842, 912, 850, 926, 836];

    private readonly List<Vector2> _bends = [];

    /// <param name="places">How many places it has between its start and its end.</param>
    public Way(int places)
    {
        Start = new(StartX, Heights[^1] + 20);
        Places = [.. Enumerable.Range(0, places).Select(static i => new Vector2(FirstX + (i * Distance), Heights[i % Heights.Length]))];
        var last = places > 0 ? Places[^1] : Start;
        End = new(last.X + AfterLast, last.Y - 10);
        Width = MathF.Max(ShortestWidth, End.X + Margin);
        _bends.Add(new(-Beyond, Start.Y));
        _bends.AddRange([Start, .. Places, End]);
        _bends.Add(new(Width + Beyond, 880));
    }

    public Vector2 Start { get; }
    public IReadOnlyList<Vector2> Places { get; }
    public Vector2 End { get; }

    /// <summary>Of the whole strip.</summary>
    public float Width { get; }

    public static Vector3 ToWorld(Vector2 pixels, float depth = 0) => new(pixels.X / 100, (540 - pixels.Y) / 100, depth);

    /// <summary>Height of the way's middle, in pixels from the top.</summary>
    public float HeightAt(float x)
    {
        var next = Math.Clamp(_bends.FindIndex(bend => bend.X > x), 1, _bends.Count - 1);
        var (from, to) = (_bends[next - 1], _bends[next]);
        var share = Math.Clamp((x - from.X) / (to.X - from.X), 0, 1);
        return float.Lerp(from.Y, to.Y, share * share * (3 - (2 * share)));
    }
}
