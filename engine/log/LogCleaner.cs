using System.Text.RegularExpressions;

namespace Zerin.Engine;

/// <summary>Takes out what must never be written: users and queries of addresses, which carry passwords and tokens, and tokens that are named.</summary>
internal static partial class LogCleaner
{
    public static string Clean(string text)
    {
        if (text.Contains("://", StringComparison.Ordinal))
        {
            text = AddressWithQuery().Replace(UserOfAddress().Replace(text, "://"), "$1?...");
        }

        return NamedSecret().Replace(text, "$1...");
    }

    [GeneratedRegex("""://[^\s/?#"'<>]*@""")]
    private static partial Regex UserOfAddress();

    [GeneratedRegex("""([a-zA-Z][\w+.-]*://[^\s?#"'<>]*)[?#][^\s"'<>]*""")]
    private static partial Regex AddressWithQuery();

    [GeneratedRegex("""((?:token|authorization|password|secret)\w*["']?\s*[:=]\s*)(?:(?:bearer|basic)\s+)?(?:"[^"]*"|'[^']*'|[^\s,;&)}\]]+)""", RegexOptions.IgnoreCase)]
    private static partial Regex NamedSecret();
}
