using System.Collections.Concurrent;
using System.Text;

namespace ContentPack.Building;

/// <summary>
/// The code of this program, by which it knows what another builder would make otherwise. Each folder counts for what it makes
/// itself, and <c>drawings</c> for all. Comments don't count.
/// </summary>
internal static class Scripts
{
    private const string Shared = "drawings/";

    private static readonly string Root = typeof(Scripts).Namespace![..^".Building".Length]; // It stands above.

    private static readonly ConcurrentDictionary<string, string> Folders = new();

    public static string Of(Type? type)
    {
        var folder = (type?.Namespace ?? Root)[Root.Length..].TrimStart('.').Replace('.', '/').ToLowerInvariant();
        return HashOf(Shared) + HashOf($"{folder}/");
    }

    public static string WithoutComments(IEnumerable<string> lines) =>
        string.Join('\n', lines.Select(static line => line.Trim()).Where(static line => line.Length > 0 && !line.StartsWith("//", StringComparison.Ordinal)));

    private static string HashOf(string folder) => Folders.GetOrAdd(folder, static folder =>
    {
        var assembly = typeof(Scripts).Assembly;
        var files = assembly.GetManifestResourceNames().Where(name => name.StartsWith(folder, StringComparison.Ordinal)).Order(StringComparer.Ordinal);
        var scripts = files.Select(file => WithoutComments(LinesOf(assembly.GetManifestResourceStream(file)!))); // It was just named.
        return Product.HashOf(Encoding.UTF8.GetBytes(string.Join('\n', scripts)));
    });

    private static IEnumerable<string> LinesOf(Stream script)
    {
        using var reader = new StreamReader(script);
        while (reader.ReadLine() is { } line)
        {
            yield return line;
        }
    }
}
