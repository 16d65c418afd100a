namespace Zerin.Engine.Tests;

internal static class Memory
{
    /// <summary>
    /// Bytes that an action takes each time, after it has run once. When memory is tidied up meanwhile, which other tests
    /// bring about, the count is too high: the least of a few tries is right.
    /// </summary>
    public static long TakenBy(Action action)
    {
        action();
        var least = long.MaxValue;
        for (var i = 0; i < 5 && least > 0; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            action();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }

        return least;
    }
}
