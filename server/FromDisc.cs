namespace Kivo.Server;

/// <summary>What somebody brings back from a disc can only be read at first, be it a single file or the whole folder.</summary>
public static class FromDisc
{
    /// <summary>Lets the game write into the folder, and into the files that lie in it.</summary>
    public static void AllowWriting(string folder)
    {
        var own = new DirectoryInfo(folder);
        if (!own.Exists)
        {
            return;
        }

        foreach (var entry in own.EnumerateFiles().Prepend<FileSystemInfo>(own).Where(static entry => entry.Attributes.HasFlag(FileAttributes.ReadOnly)))
        {
            try
            {
                entry.Attributes &= ~FileAttributes.ReadOnly;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // It belongs to somebody else. Whether that matters shows when it has to be written.
            }
        }
    }
}
