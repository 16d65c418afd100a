using Zerin.Engine;

namespace App.WordGames;

/// <summary>Lines that mean the same, in changing order: none is heard twice in a row.</summary>
internal sealed class Reactions(IReadOnlyList<string> lines)
{
    private int _last;

    /// <summary>Null where there are none.</summary>
    public string? Next()
    {
        if (lines.Count > 1)
        {
            _last = (_last + Dice.Int(1, lines.Count)) % lines.Count;
        }

        return lines.ElementAtOrDefault(_last);
    }
}
