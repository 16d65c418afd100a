using System.Numerics;
using Zerin.Engine;

namespace App.LearningPath.Path.Worlds;

/// <summary>
/// The way through a world: its places from left to right, the line that winds from one to the next, and perhaps a lake
/// to cross. In pixels from the strip's upper left corner.
/// </summary>
public sealed class Way
{
    /// <summary>The character stands that far before the place where it is.</summary>
    public const float Before = 205;

    private const float StartX = 330;
    private const float FirstX = 650;
    private const float Distance = 400;
    private const float DistanceOverLake = 1060;
    private const float ShoreAfterPlace = 130;
    private const float ShoreBeforePlace = 300;
    private const float AfterLast = 230;
    private const float Margin = 160;
    private const float Beyond = 400;
    private const float ShortestWidth = 2800;
    private const float LakeHeight = 880;
    private const float FeetBelowWay = 24;

    // Up and down, but never twice the same way on one screen.
    private static readonly float[] Heights = [905, 834, 922, 842, 912, 850, 926, 836];

    private readonly List<Vector2> _bends = [];

    /// <param name="places">How many places it has between its start and its end.</param>
    /// <param name="lakeBefore">The place before which it leads over water; none with 0.</param>
    public Way(int places, int lakeBefore = 0)
    {
        Start = new(StartX, Heights[^1] + 20);
        _bends.AddRange([new(-Beyond, Start.Y), Start]);
        var x = FirstX;
        for (var i = 0; i < places; i++)
        {
            if (lakeBefore > 0 && i == lakeBefore)
            {
                x += DistanceOverLake - Distance;
                Lake = (_bends[^1].X + ShoreAfterPlace, x - ShoreBeforePlace);
                _bends.AddRange([new(Lake.Value.Left, LakeHeight), new(Lake.Value.Right, LakeHeight)]);
            }

            _bends.Add(new(x, Heights[i % Heights.Length]));
            Places.Add(_bends[^1]);
            x += Distance;
        }

        End = _bends[^1] + new Vector2(AfterLast, -10);
        Width = MathF.Max(ShortestWidth, End.X + Margin);
        _bends.AddRange([End, new(Width + Beyond, 880)]);
    }

    public Vector2 Start { get; }
    public List<Vector2> Places { get; } = [];
    public Vector2 End { get; }

    /// <summary>Its shores on the way.</summary>
    public (float Left, float Right)? Lake { get; }

    /// <summary>Of the whole strip.</summary>
    public float Width { get; }

    /// <summary>Wherever the character waits.</summary>
    public IEnumerable<Vector2> Stops => [Start, .. Places, End];

    public static Vector3 ToWorld(Vector2 pixels, float depth = 0) =>
        new(new Vector2(pixels.X, (Screen.DefaultHeight / 2) - pixels.Y) / Screen.PixelsPerUnit, depth);

    /// <summary>Where the character stands when it has come to a place: a little before it, so that it hides neither the place nor the bubble.</summary>
    public Vector2 FeetAt(float place) => new(place - Before, HeightAt(place - Before) + FeetBelowWay);

    /// <summary>Height of the way's middle, in pixels from the top.</summary>
    public float HeightAt(float x)
    {
        var next = _bends.FindIndex(bend => bend.X > x);
        next = next < 0 ? _bends.Count - 1 : Math.Max(1, next);
        var (from, to) = (_bends[next - 1], _bends[next]);
        var share = Math.Clamp((x - from.X) / (to.X - from.X), 0, 1);
        return float.Lerp(from.Y, to.Y, share * share * (3 - (2 * share)));
    }
}
