using System.Net;
using System.Text;

namespace Kivo.Server.Pages;

/// <summary>
/// The pages for parents. Each is a fragment beside this file, put into the common layout, and has its name as its address.
/// Those with a "_" are parts, or are filled by a class of their own.
/// </summary>
internal sealed class WebPages(string dataFolder, string language)
{
    // The game shows them to children, and they lead nowhere else.
    private static readonly string[] InGame = ["error", "_signed-in", "update"];

    private bool IsTranslated { get; } = language.Length > 1 && Open($"{language.Split('-')[0]}/_parents") is not null;

    /// <summary>The same pages in the language that is asked for, or in English where they lack it.</summary>
    /// <param name="wanted">Empty for that of the computer.</param>
    public WebPages In(string wanted) => wanted.Length > 0 ? new(dataFolder, wanted.ToLowerInvariant()) : this;

    /// <param name="key">Whose page the parents come from, so that its links lead back to it.</param>
    public byte[]? Find(string path, string host, string key)
    {
        var name = path.Trim('/');
        using var page = name.StartsWith('_') || name.Contains('/') ? null : Open(name);
        return page is null ? null : Fill(name, "host", host, key);
    }

    /// <summary>The page with its one open place filled in.</summary>
    public byte[] Fill(string name, string place, string text, string key = "") => Encoding.UTF8.GetBytes(Read("_layout")
        .Replace("{{page}}", Read(name), StringComparison.Ordinal)
        .Replace("{{links}}", InGame.Contains(name) ? "" : LinksFrom(name, key), StringComparison.Ordinal)
        .Replace("{{language}}", IsTranslated ? language.Split('-')[0] : "en", StringComparison.Ordinal)
        .Replace("{{kept}}", Kept(), StringComparison.Ordinal)
        .Replace("{{folder}}", WebUtility.HtmlEncode(dataFolder), StringComparison.Ordinal)
        .Replace("{{" + place + "}}", text, StringComparison.Ordinal));

    /// <summary>The message at the start may have been read by a child.</summary>
    private string Kept() => Directory.GetFiles(dataFolder, "family-damaged-*.db").Order(StringComparer.Ordinal).LastOrDefault() is { } damaged
        ? Read("_kept").Replace("{{file}}", WebUtility.HtmlEncode(damaged), StringComparison.Ordinal)
        : "";

    /// <summary>A page needs no link to itself.</summary>
    private string LinksFrom(string name, string key) => string
        .Concat(Read("_links").Split('\n').Where(line => !line.Contains($"\"/{name.TrimStart('_')}{{{{key}}}}\"", StringComparison.Ordinal)))
        .Replace("{{key}}", key.Length > 0 ? $"?{FamilyPage.Key}={Uri.EscapeDataString(key)}" : "", StringComparison.Ordinal);

    public string Read(string name)
    {
        // The English files are built into the program, so they can't be missing.
        using var page = Open(IsTranslated ? $"{language.Split('-')[0]}/{name}" : name) ?? Open(name)!;
        using var reader = new StreamReader(page, Encoding.UTF8);
        return reader.ReadToEnd();
    }

    private static Stream? Open(string file) => typeof(WebPages).Assembly.GetManifestResourceStream($"pages/{file}.html");
}
