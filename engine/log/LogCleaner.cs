using System.Text.RegularExpressions;

namespace Zerin.Engine;

/// <summary>Takes out what must never be written: the queries of addresses, which carry tokens, and tokens that are named.</summary>
internal static partial class LogCleaner
{
    public static string Clean(string text)
    {
        if (text.Contains("://", StringComparison.Ordinal))
        {
            text = AddressWithQuery().Replace(text, "$1?...");
        }

        return NamedSecret().Replace(text, "$1...");
    }

    [GeneratedRegex("""([a-zA-Z][\w+.-]*://[^\s?#"'<>]*)[?#][^\s"'<>]*""")]
    private static partial Regex AddressWithQuery();

    [GeneratedRegex("""((?:token|authorization|password|secret)\w*["']?\s*[:=]\s*)(?:"[^"]*"|'[^']*'|[^\s,;&)}\]]+)""", RegexOptions.IgnoreCase)]
    private static partial Regex NamedSecret();
}
