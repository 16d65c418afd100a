namespace App.Activities.Songs;

/// <summary>Finds one's place among the moments of a song.</summary>
internal static class Moments
{
    /// <returns>The number of the last one that has come, or -1.</returns>
    public static int LastAt<T>(IReadOnlyList<T> moments, float seconds, Func<T, float> at)
    {
        var last = -1;
        while (last + 1 < moments.Count && at(moments[last + 1]) <= seconds)
        {
            last++;
        }

        return last;
    }
}
