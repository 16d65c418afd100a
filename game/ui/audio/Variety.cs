using Zerin.Engine;

namespace App.UI.Audio;

/// <summary>Lines that mean the same, in changing order: none is heard twice running, also where a game ends and the next one begins.</summary>
public static class Variety
{
    /// <summary>Null where there are none.</summary>
    public static T? OneOf<T>(IReadOnlyList<T> lines)
        where T : class
    {
        var said = Game.Current.Single<Memory>().Said;
        var last = said.FindLast(line => lines.Contains(line));
        var others = lines.Where(line => !line.Equals(last)).ToArray();
        if (others.Length == 0)
        {
            return lines.FirstOrDefault();
        }

        var next = others[Dice.Int(0, others.Length)];
        said.Remove(next);
        said.Add(next);
        return next;
    }

    /// <summary>Each line once, the latest at the end.</summary>
    private sealed class Memory
    {
        public List<object> Said { get; } = [];
    }
}
