namespace ContentPack.Games.WordGames;

/// <summary>Where the moles' holes lie: in two rows, with room for a whole mole in each place, also on the narrowest screen.</summary>
internal static class Holes
{
    public const int Fewest = 3;
    public const int Most = 7;

    private const int MostBehind = 3;
    private const float MoleHeight = 420;
    private const float Behind = -10;
    private const float Before = -420;
    private const float LargestSpacing = 390;
    private const float Width = 870;

    // The game draws them that much closer together.
    private const float Squeeze = 0.9f;

    /// <summary>Three ways to lay the same number of holes.</summary>
    public static IEnumerable<LpWordTapper.HolePositions> Lay(int count) =>
    [
        Lay(count, count / 2, 50),
        Lay(count, count - (count / 2), -50),
        Lay(count, count / 2, -90),
    ];

    /// <param name="count">Of all holes.</param>
    /// <param name="behind">As many of them lie in the row behind, if there is room.</param>
    /// <param name="shift">By which the rows are moved, in opposite directions.</param>
    private static LpWordTapper.HolePositions Lay(int count, int behind, float shift)
    {
        behind = Math.Min(behind, MostBehind);
        return new() { Positions = { Row(behind, Behind, shift), Row(count - behind, Before, -shift) } };
    }

    private static IEnumerable<LpWordTapper.HolePosition> Row(int count, float y, float shift)
    {
        var spacing = Math.Min(LargestSpacing, (Width - Math.Abs(shift)) / Math.Max(1, count - 1));
        return Enumerable.Range(0, count).Select(number => new LpWordTapper.HolePosition
        {
            XPosition = (((number - ((count - 1) / 2f)) * spacing) + shift) / Squeeze,
            YPosition = y,
            BottomPosition = -MoleHeight,
        });
    }
}
