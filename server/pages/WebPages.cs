using System.Text;

namespace Kivo.Server.Pages;

/// <summary>The pages for parents. Each is a fragment beside this file, put into the common layout.</summary>
internal sealed class WebPages
{
    private readonly Lazy<string> _layout = new(() => Read("_layout") ?? "{{page}}");

    public byte[]? Find(string path) => path.Trim('/') is var name && name.All(char.IsAsciiLetterLower) && Read(name) is { } page
        ? Encoding.UTF8.GetBytes(_layout.Value.Replace("{{page}}", page, StringComparison.Ordinal))
        : null;

    private static string? Read(string name)
    {
        using var stream = typeof(WebPages).Assembly.GetManifestResourceStream($"pages/{name}.html");
        if (stream is null)
        {
            return null;
        }

        using var reader = new StreamReader(stream, Encoding.UTF8);
        return reader.ReadToEnd();
    }
}
