using App.Hamster.Core;
using Zerin.Engine;

namespace App.Hamster.Scripts.Core;

/// <summary>Finds places for the two cages, each of which covers two by two cells.</summary>
public static class CageCoordinatesCalculator
{
    private const int LeastDistance = 4;
    private const int CageSize = 2;

    /// <returns>The lower left cells of the hamster's house and of the house with the food.</returns>
    public static (Cell Entrance, Cell Exit) GenerateCageCoordinates(int width, int height, int targetDistance)
    {
        var (limitX, limitY) = (width - CageSize, height - CageSize);
        var least = Math.Min(Math.Max(targetDistance, LeastDistance), limitX + limitY);
        var (dx, dy) = SplitDistance(Dice.IntInclusive(least, limitX + limitY), limitX, limitY);
        var (x, y) = (Dice.IntInclusive(0, limitX - dx), Dice.IntInclusive(0, limitY - dy));
        var (left, right) = (x, x + dx);
        if (dx == 0)
        {
            // Between two houses on top of each other, at the edge, nobody would get out.
            (left, right) = (x == limitX ? x - 1 : left, x == 0 ? 1 : right);
        }

        var (first, second) = IsLucky() ? (new Cell(left, y + dy), new Cell(right, y)) : (new Cell(left, y), new Cell(right, y + dy));
        return !IsLucky() && right + CageSize < width && left != 0 ? (second, first) : (first, second);
    }

    private static bool IsLucky() => Dice.Float(0, 1) > 0.5f;

    /// <summary>The shorter side of the board gets a random share, the longer one the rest.</summary>
    private static (int X, int Y) SplitDistance(int distance, int limitX, int limitY)
    {
        var (shorter, longer) = (Math.Min(limitX, limitY), Math.Max(limitX, limitY));
        var share = Dice.IntInclusive(Math.Max(distance - longer, 0), Math.Min(shorter, distance));
        return limitY > limitX ? (share, distance - share) : (distance - share, share);
    }
}
