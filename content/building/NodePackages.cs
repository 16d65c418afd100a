using System.Diagnostics;
using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;

namespace ContentPack.Building;

/// <summary>The packages of pictures and letters that package.json names.</summary>
public sealed class NodePackages(string sources)
{
    // The last one is from corepack, which fetches npm where there is none.
    private static readonly string[] NoNetwork =
    [
        "EAI_AGAIN", "ENOTFOUND", "ETIMEDOUT", "ECONNREFUSED", "ECONNRESET", "ENETUNREACH", "EHOSTUNREACH", "SOCKET_TIMEOUT",
        "network timeout", "Error when performing the request",
    ];

    // With sudo, npm's own folder may have become somebody else's.
    private static readonly Regex Forbidden = new(@"(?:EACCES|EROFS)[^/]*? path (\S.*)");

    /// <summary>Installs what is missing or older than the list.</summary>
    public void Prepare(Action<string> tell)
    {
        var list = File.ReadAllText(Path.Combine(sources, "package.json"));
        var packages = Path.Combine(sources, "node_modules");
        var installed = Path.Combine(packages, ".installed"); // The list by which they were. Not every npm leaves a mark of its own.
        if (File.Exists(installed) && File.ReadAllText(installed) == list)
        {
            return;
        }

        tell("fetching pictures and letters");
        if (Directory.Exists(packages))
        {
            Directory.Delete(packages, recursive: true); // What was half unpacked when somebody switched off the computer, npm takes for whole.
        }

        var npm = OperatingSystem.IsWindows() ? "npm.cmd" : "npm";
        // By itself, it would look for the internet for minutes.
        string[] patience = ["--fetch-retry-mintimeout=1000", "--fetch-retry-maxtimeout=5000"];
        string[] arguments = ["install", "--no-audit", "--no-fund", "--no-update-notifier", "--loglevel=error", .. patience];
        using var process = Process.Start(new ProcessStartInfo(npm, arguments)
        {
            WorkingDirectory = sources,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!; // A new process always comes back.
        var answer = process.StandardOutput.ReadToEndAsync(); // There corepack tells its troubles.
        var reason = process.StandardError.ReadToEnd() + answer.Result;
        process.WaitForExit();
        if (process.ExitCode != 0)
        {
            var forbidden = Forbidden.Match(reason).Groups[1].Value.Trim();
            throw reason.Contains("ENOSPC", StringComparison.Ordinal) ? NotReadyException.FullDisk()
                : NoNetwork.Any(reason.Contains) ? new NotReadyException("The internet can't be reached", "connect this computer")
                : forbidden.Length > 0 ? new NotReadyException($"{forbidden} can't be written to", "make it writable")
                : new SourceException("content/package.json", "", $"npm could not install the packages: {reason}");
        }

        // Only bold letters are drawn. All others are ten times as much.
        var letters = Directory.EnumerateFiles(Path.Combine(packages, "@fontsource"), "*.woff*", SearchOption.AllDirectories);
        foreach (var file in letters.Where(static file => !file.EndsWith("-700-normal.woff", StringComparison.Ordinal)))
        {
            File.Delete(file);
        }

        File.WriteAllText(installed, list);
    }

    /// <summary>What whoever hands on the pictures and letters has to hand on with them.</summary>
    public string ReadLicences()
    {
        var list = JObject.Parse(File.ReadAllText(Path.Combine(sources, "package.json")));
        var packages = (JObject)list["dependencies"]!; // The list has them.
        return string.Join("\n\n", packages.Properties().Select(package => $"{package.Name}\n\n{LicenceOf(package.Name)}"));
    }

    public string FileOf(string package, string file) => Path.Combine([sources, "node_modules", .. package.Split('/'), .. file.Split('/')]);

    private string LicenceOf(string package)
    {
        if (FileOf(package, "LICENSE") is var text && File.Exists(text))
        {
            return File.ReadAllText(text).Trim();
        }

        var info = JObject.Parse(File.ReadAllText(FileOf(package, "info.json")));
        return $"{info.SelectToken("license.title")} licence, {info.SelectToken("author.name")}: {info.SelectToken("license.url")}";
    }
}
