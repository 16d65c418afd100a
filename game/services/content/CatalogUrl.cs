/*
 * Builds a catalog's address from five values that SetConfig writes together and the static
 * properties read back through the current game.
 */
using Zerin.Engine;

namespace App.Services.Content;

/// <summary>Where one of the content catalogs lies. Each class that derives from it has values of its own.</summary>
public abstract class CatalogUrl<TSelf>
{
    public static string Scheme => Own.Scheme;
    public static string Host => Own.Host;
    public static string Path => Own.Path;
    public static string Version => Own.Version;
    public static string BuildTarget => Own.BuildTarget;
    /// <summary>
    /// The separators are added here, so the parts come without them: path a/b, version 7 and
    /// target win end in a/b/7/win/catalog.json.
    /// </summary>
    public static string Url => $"{Scheme}://{Host}/{Path}/{Version}/{BuildTarget}/catalog.json";

    /// <summary>
    /// Values is nested in a generic class, so AddressableUrl and AddressableUrlArt ask for two
    /// different types.
    /// </summary>
    private static Values Own => Game.Current.Single<Values>();

    public static void SetConfig(string scheme, string host, string path, string version, string buildTarget) =>
        (Own.Scheme, Own.Host, Own.Path, Own.Version, Own.BuildTarget) = (scheme, host, path, version, buildTarget);

    private sealed class Values
    {
        public string Scheme { get; set; } = "";
        public string Host { get; set; } = "";
        public string Path { get; set; } = "";
        public string Version { get; set; } = "";
        public string BuildTarget { get; set; } = "";
    }
}
