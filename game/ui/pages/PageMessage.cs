namespace App.CoreServices.Webview;

/// <summary>A link with a scheme of the app: what a page wants the app to do.</summary>
public sealed class PageMessage
{
    private static readonly string[] Separators = ["://", ":/", ":"];

    public PageMessage(string rawMessage)
    {
        RawMessage = rawMessage;
        var separator = Separators.FirstOrDefault(separator => rawMessage.Contains(separator, StringComparison.Ordinal));
        if (separator is null)
        {
            return;
        }

        var pieces = rawMessage.Split(separator);
        Scheme = pieces[0];
        var parts = string.Concat(pieces.Skip(1)).Split('?');
        Path = Uri.UnescapeDataString(parts[0].TrimEnd('/'));
        foreach (var item in parts.ElementAtOrDefault(1)?.Split('&') ?? [])
        {
            AddArgument(item);
        }
    }

    /// <summary>The link as the page wrote it.</summary>
    public string RawMessage { get; }

    public string Scheme { get; } = "";

    public string Path { get; } = "";

    /// <summary>Values of the same name are joined with a comma.</summary>
    public Dictionary<string, string> Args { get; } = [];

    private void AddArgument(string item)
    {
        // Tokens may end in "=".
        if (item.Split('=', 2) is [var name, var text])
        {
            var (key, value) = (Uri.UnescapeDataString(name), Uri.UnescapeDataString(text));
            Args[key] = Args.TryGetValue(key, out var before) ? $"{before},{value}" : value;
        }
    }
}
