using Kivo.Rules;

namespace Kivo.Server.Learning;

/// <summary>Reads a file of the content pack, as the check of the lessons does.</summary>
internal static class PackReader
{
    /// <exception cref="ContentPackException">Names the file and the entry.</exception>
    public static T Read<T>(string folder, string name, Func<PackEntry, T> read)
    {
        try
        {
            return PackEntry.Read(File.ReadAllText(Path.Combine(folder, name)), read);
        }
        catch (UnreadableEntryException e)
        {
            throw new ContentPackException(e.Entry.Length > 0 ? $"{name}, {e.Entry}" : name, e.Mistake);
        }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException)
        {
            throw new ContentPackException(name, $"the file is missing in the content pack {folder}.");
        }
    }
}
