namespace ContentPack.Building;

/// <summary>Lessons can't be made on this computer yet. The sentence tells whoever sits there what to do.</summary>
public sealed class NotReadyException(string trouble, string help) : Exception($"{trouble}, so the lessons can't be made. Please {help}, and start again.")
{
    private const int NoSpace = 28;
    private const int NoSpaceOnWindows = 112;

    internal static NotReadyException FullDisk() => new("The disk is full", "make room for 5 GB");

    /// <returns>Null for what is no fault of the computer.</returns>
    internal static NotReadyException? Behind(Exception e) => e switch
    {
        NotReadyException known => known,
        IOException when (e.HResult & 0xffff) is NoSpace or NoSpaceOnWindows => FullDisk(),
        UnauthorizedAccessException => new("This folder can't be written to", "copy it into a folder of your own"),
        _ => null,
    };
}
