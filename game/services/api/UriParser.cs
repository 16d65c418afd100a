/*
 * Splits an address once, in the constructor, and throws FormatException instead of giving partial
 * results. For a.b/c/d?x=1&y=2, Routes holds the single entry /c/d and Params holds x=1 and y=2.
 */
namespace Kivo.Api;

/// <summary>Takes an address apart: its path, and the values after the question mark.</summary>
public sealed class UriParser
{
    public UriParser(string uri)
    {
        Uri = uri;
        var mark = uri.IndexOf('?', StringComparison.Ordinal);
        var end = mark < 0 ? uri.Length : mark;
        var dot = uri.IndexOf('.', StringComparison.Ordinal);
        // Searching from the first dot skips the two slashes behind a scheme.
        var slash = dot < 0 ? -1 : uri.IndexOf('/', dot);
        if (slash < 0 || slash > end)
        {
            throw new FormatException("The address has no path behind a host with a dot.");
        }

        Routes = [uri[slash..end]];
        Params = mark < 0 ? new Dictionary<string, string>() : ReadParams(uri[(mark + 1)..]);
    }

    public string Uri { get; }
    public IReadOnlyDictionary<string, string> Params { get; }
    public IReadOnlyList<string> Routes { get; }

    private static Dictionary<string, string> ReadParams(string query)
    {
        var values = new Dictionary<string, string>();
        foreach (var piece in query.Split('&'))
        {
            var parts = piece.Split('=');
            // Names and values stay as written, without percent-decoding. x= gives an empty value,
            // but an empty piece, as after a closing question mark, throws.
            if (parts.Length < 2 || !values.TryAdd(parts[0], parts[1]))
            {
                throw new FormatException("A parameter of the address has no value, or two.");
            }
        }

        return values;
    }
}
