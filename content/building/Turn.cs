namespace ContentPack.Building;

/// <summary>
/// Only one builder at a time works with these sources. ./play has one beside that which stays awake, and each would take away
/// what the other has just written.
/// </summary>
internal static class Turn
{
    // What another program holds is called so by Windows, by Linux and by Macs.
    private static readonly int[] Taken = [unchecked((int)0x80070020), 11, 35];

    /// <returns>What has to be disposed of when the work is done. A builder that is killed loses it, too.</returns>
    public static IDisposable Await(string file, Action<string> tell)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(file)!); // It lies in the folder of what is built.
        for (var isTold = false; ; isTold = true)
        {
            try
            {
                return new FileStream(file, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
            }
            catch (IOException e) when (Taken.Contains(e.HResult))
            {
                if (!isTold)
                {
                    tell("waiting for another window that makes the lessons");
                }

                Thread.Sleep(100);
            }
        }
    }
}
