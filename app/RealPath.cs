namespace Kivo.Desktop;

/// <summary>Gives a folder its one name, whichever links lead to it.</summary>
internal static class RealPath
{
    public static string Of(string path)
    {
        if (Path.GetDirectoryName(path) is not { } parent)
        {
            return path;
        }

        path = Path.Combine(Of(parent), Path.GetFileName(path));
        try
        {
            return Directory.ResolveLinkTarget(path, returnFinalTarget: true) is { } target ? Of(target.FullName) : path;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return path; // It is not there yet, or nobody may look.
        }
    }
}
