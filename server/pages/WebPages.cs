using System.Text;

namespace Kivo.Server.Pages;

/// <summary>The pages for parents. Each is a fragment beside this file, put into the common layout.</summary>
internal sealed class WebPages
{
    private static readonly string[] Open = ["error", "parents", "privacy", "store", "support", "terms", "update"];

    public byte[]? Find(string path) => Open.Contains(path.Trim('/')) ? Fill(path.Trim('/'), "", "") : null;

    /// <summary>The page with its one open place filled in.</summary>
    public byte[] Fill(string name, string place, string text) => Encoding.UTF8.GetBytes(Read("_layout")
        .Replace("{{page}}", Read(name), StringComparison.Ordinal)
        .Replace("{{" + place + "}}", text, StringComparison.Ordinal));

    private static string Read(string name)
    {
        // The files are built into the program, so they can't be missing.
        using var reader = new StreamReader(typeof(WebPages).Assembly.GetManifestResourceStream($"pages/{name}.html")!, Encoding.UTF8);
        return reader.ReadToEnd();
    }
}
