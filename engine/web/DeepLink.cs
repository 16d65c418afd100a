namespace Zerin.Engine;

/// <summary>The query is still encoded as it came; the parameters are read from it.</summary>
public sealed record DeepLink(string Address, string Query, IReadOnlyDictionary<string, string> Parameters)
{
    public static DeepLink Read(string address)
    {
        var mark = address.IndexOf('?', StringComparison.Ordinal);
        var query = mark < 0 ? "" : address[(mark + 1)..];
        var parameters = new Dictionary<string, string>();
        foreach (var item in query.Split('&', StringSplitOptions.RemoveEmptyEntries))
        {
            // Only the first '=' parts name and value: tokens may end in some.
            var pair = item.Split('=', 2);
            parameters[Uri.UnescapeDataString(pair[0])] = pair.Length == 2 ? Uri.UnescapeDataString(pair[1]) : "";
        }

        return new(address, query, parameters);
    }

    // The program's own options don't look like an address.
    internal static bool IsLink(string argument) => argument.Contains("://", StringComparison.Ordinal) &&
                                                    char.IsAsciiLetter(argument[0]);
}
