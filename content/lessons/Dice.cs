namespace ContentPack.Lessons;

/// <summary>Mixes things in the same way at every build, so that an unchanged game stays as it is.</summary>
public static class Dice
{
    /// <summary>A number for something in a game; another game gives it another one.</summary>
    public static uint Throw(int game, string thing) =>
        thing.Aggregate(2166136261u ^ ((uint)game * 2654435761u), static (sum, letter) => (sum ^ letter) * 16777619u) >> 8;
}
