namespace ContentPack.Building;

/// <summary>
/// Tells one version of a file from the next without reading it, by its size and time. Disks count time in steps, so two versions can
/// share both: as long as a file is that young, what is in it counts, too.
/// </summary>
internal readonly record struct FileMark(long Size, DateTime Time, string Content)
{
    // The longest of all disks: that of sticks which every computer can read.
    private static readonly TimeSpan Step = TimeSpan.FromSeconds(2);

    /// <exception cref="FileNotFoundException">There is no such file.</exception>
    public static FileMark Of(string path)
    {
        var file = new FileInfo(path);
        if (file.Attributes.HasFlag(FileAttributes.ReparsePoint) && file.ResolveLinkTarget(returnFinalTarget: true) is FileInfo target)
        {
            file = target; // A link stays as it is when its file changes.
        }

        var isYoung = DateTime.UtcNow - file.LastWriteTimeUtc <= Step;
        return new(file.Length, file.LastWriteTimeUtc, isYoung ? Product.HashOf(File.ReadAllBytes(path)) : "");
    }

    public override string ToString() => $"{Size} {Time.Ticks} {Content}".TrimEnd();
}
