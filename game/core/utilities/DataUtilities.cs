using Zerin.Engine;

namespace App.Utilities;

public static class DataUtilities
{
    /// <summary>Shuffles in place; every order is equally likely.</summary>
    public static void Shuffle<T>(IList<T> list)
    {
        for (var n = list.Count; n > 1;)
        {
            var k = Dice.Int(0, n);
            n--;
            (list[k], list[n]) = (list[n], list[k]);
        }
    }
}
