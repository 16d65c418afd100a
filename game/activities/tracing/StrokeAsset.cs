using System.Numerics;

namespace App.ZuvudAzazova.Scripts.Core;

/// <param name="StrokeType">"point", "vertical", "horizontal" or "curved".</param>
/// <param name="StrokePositions">In units, around the middle of the letter's picture.</param>
/// <param name="ColorValues">Rise over the whole letter, from 0 to 1.</param>
public sealed record StrokeAsset(string StrokeType, IReadOnlyList<Vector2> StrokePositions, IReadOnlyList<float> ColorValues)
{
    public bool IsPoint => StrokeType.Equals("point", StringComparison.OrdinalIgnoreCase);
}
