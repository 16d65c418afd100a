namespace Zerin.Engine;

/// <summary>Reads files by place: an http address, a path on disk, or a name in the shipped folder.</summary>
internal static class AssetFile
{
    /// <summary>The place of a file that is named in a catalog. It lies beside the catalog or below it.</summary>
    public static string Beside(string catalogUrl, string file)
    {
        var parts = file.Split('/', '\\');
        if (parts.Contains("..") || file.StartsWith('/') || file.Contains(':', StringComparison.Ordinal))
        {
            throw new AssetException($"its file '{file}' lies outside of its catalog");
        }

        if (IsWeb(catalogUrl))
        {
            var catalog = new Uri(catalogUrl).GetLeftPart(UriPartial.Path);
            return FolderOf(catalog) + string.Join('/', parts.Select(Uri.EscapeDataString));
        }

        return FolderOf(catalogUrl.Replace('\\', '/')) + file;
    }

    public static bool IsWeb(string place) =>
        place.StartsWith("http://", StringComparison.OrdinalIgnoreCase) ||
        place.StartsWith("https://", StringComparison.OrdinalIgnoreCase);

    /// <summary>The same place as a player of videos can open it.</summary>
    public static string ForPlayers(string place) => IsWeb(place) || Path.IsPathRooted(place)
        ? place
        : Path.Combine(Folders.Current.Shipped.Path ?? "", place);

    public static async Task<byte[]> Read(string place, CancellationToken ct)
    {
        if (IsWeb(place))
        {
            var result = await Http.Send(new HttpRequest("GET", place), ct);
            ct.ThrowIfCancellationRequested();
            return result.Succeeded ? result.Body : throw new AssetException(result.Error.TrimEnd('.'));
        }

        var shipped = Folders.Current.Shipped;
        try
        {
            var bytes = await Background.Run(() => ReadHere(shipped, place), ct);
            return bytes ?? throw new AssetException($"there is no file '{place}'");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            throw new AssetException($"the file '{place}' can't be read ({e.Message})");
        }
    }

    private static string FolderOf(string path) => path[..(path.LastIndexOf('/') + 1)];

    private static byte[]? ReadHere(Folder shipped, string place)
    {
        var path = Uri.TryCreate(place, UriKind.Absolute, out var address) && address.IsFile ? address.LocalPath : place;
        if (!Path.IsPathRooted(path))
        {
            return shipped.Read(path);
        }

        return File.Exists(path) ? File.ReadAllBytes(path) : null;
    }
}
