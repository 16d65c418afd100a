namespace Kivo.Server;

/// <summary>What somebody brings back from a disc can only be read at first, be it a single file or the whole folder.</summary>
public static class FromDisc
{
    /// <summary>Lets the game write into the folder, and into the files that lie in it.</summary>
    /// <param name="isAlone">No other game is playing with them, so a file that belongs to somebody else may make way for a copy.</param>
    public static void AllowWriting(string folder, bool isAlone = false)
    {
        var own = new DirectoryInfo(folder);
        if (!own.Exists)
        {
            return;
        }

        foreach (var entry in own.GetFiles().Prepend<FileSystemInfo>(own).Where(static entry => entry.Attributes.HasFlag(FileAttributes.ReadOnly)))
        {
            try
            {
                entry.Attributes &= ~FileAttributes.ReadOnly;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // It belongs to somebody else.
            }

            entry.Refresh(); // Some systems change nothing then, and say nothing.
            if (isAlone && entry is FileInfo { IsReadOnly: true } file)
            {
                MakeOwn(file);
            }
        }
    }

    /// <summary>
    /// Whoever may write into the folder may put a copy into the place of any file. Where even that fails, it shows when the file has
    /// to be written.
    /// </summary>
    private static void MakeOwn(FileInfo file)
    {
        var copy = $"{file.FullName}.copy";
        try
        {
            using (var target = File.Create(copy))
            {
                target.Write(File.ReadAllBytes(file.FullName));
                target.Flush(flushToDisk: true); // The computer may be switched off right after the move.
            }

            File.SetLastWriteTimeUtc(copy, file.LastWriteTimeUtc);
            File.Move(copy, file.FullName, overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            File.Delete(copy);
        }
    }
}
