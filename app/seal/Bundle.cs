using System.Security.Cryptography;
using System.Xml.Linq;

namespace Kivo.Seal;

/// <summary>
/// Seals a program for Macs, which call one "damaged" whose files nobody answers for. The seal is a list of all files with their
/// hashes, and a signature in the main program that names the hashes of this list and of Info.plist. It has no person's name, so a
/// Mac still asks whether to open the program.
/// </summary>
public static class Bundle
{
    // What Apple's own tool writes. A Mac refuses a list with other rules.
    private const string Rules = """
        <key>rules</key>
        <dict>
          <key>^Resources/</key><true/>
          <key>^Resources/.*\.lproj/</key><dict><key>optional</key><true/><key>weight</key><real>1000</real></dict>
          <key>^Resources/.*\.lproj/locversion.plist$</key><dict><key>omit</key><true/><key>weight</key><real>1100</real></dict>
          <key>^Resources/Base\.lproj/</key><dict><key>weight</key><real>1010</real></dict>
          <key>^version.plist$</key><true/>
        </dict>
        <key>rules2</key>
        <dict>
          <key>.*\.dSYM($|/)</key><dict><key>weight</key><real>11</real></dict>
          <key>^(.*/)?\.DS_Store$</key><dict><key>omit</key><true/><key>weight</key><real>2000</real></dict>
          <key>^(Frameworks|SharedFrameworks|PlugIns|Plug-ins|XPCServices|Helpers|MacOS|Library/(Automator|Spotlight|LoginItems))/</key><dict><key>nested</key><true/><key>weight</key><real>10</real></dict>
          <key>^.*</key><true/>
          <key>^Info\.plist$</key><dict><key>omit</key><true/><key>weight</key><real>20</real></dict>
          <key>^PkgInfo$</key><dict><key>omit</key><true/><key>weight</key><real>20</real></dict>
          <key>^Resources/</key><dict><key>weight</key><real>20</real></dict>
          <key>^Resources/.*\.lproj/</key><dict><key>optional</key><true/><key>weight</key><real>1000</real></dict>
          <key>^Resources/.*\.lproj/locversion.plist$</key><dict><key>omit</key><true/><key>weight</key><real>1100</real></dict>
          <key>^Resources/Base\.lproj/</key><dict><key>weight</key><real>1010</real></dict>
          <key>^[^/]+$</key><dict><key>nested</key><true/><key>weight</key><real>10</real></dict>
          <key>^embedded\.provisionprofile$</key><dict><key>weight</key><real>20</real></dict>
          <key>^version\.plist$</key><dict><key>weight</key><real>20</real></dict>
        </dict>
        """;

    /// <param name="bundle">With Contents/Info.plist, the program that it names, and everything else in Contents/Resources.</param>
    public static void Seal(string bundle)
    {
        var contents = Path.Combine(bundle, "Contents");
        var info = Path.Combine(contents, "Info.plist");
        var program = Path.Combine(contents, "MacOS", ValueOf(info, "CFBundleExecutable"));
        var strange = Directory.EnumerateFiles(contents, "*", SearchOption.AllDirectories)
            .FirstOrDefault(file => file != info && file != program && !IsIn(contents, "Resources", file) && !IsIn(contents, "_CodeSignature", file));
        if (strange is not null)
        {
            throw new InvalidDataException(
                $"{strange} has to lie in Contents/Resources: elsewhere, a Mac takes each file for a program with a signature of its own.");
        }

        var list = Path.Combine(contents, "_CodeSignature", "CodeResources");
        Directory.CreateDirectory(Path.GetDirectoryName(list)!); // A folder of the bundle.
        File.WriteAllText(list, ListFiles(contents));
        Signature.Write(program, ValueOf(info, "CFBundleIdentifier"), File.ReadAllBytes(info), File.ReadAllBytes(list));
    }

    private static bool IsIn(string contents, string folder, string file) =>
        file.StartsWith(Path.Combine(contents, folder) + Path.DirectorySeparatorChar, StringComparison.Ordinal);

    private static string ValueOf(string info, string key) =>
        XDocument.Load(info).Descendants("key").Single(entry => entry.Value == key).ElementsAfterSelf().First().Value;

    private static string ListFiles(string contents)
    {
        var (older, newer) = (new List<string>(), new List<string>());
        foreach (var file in Directory.EnumerateFiles(Path.Combine(contents, "Resources"), "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            var name = new XText(Path.GetRelativePath(contents, file).Replace('\\', '/')).ToString();
            var data = File.ReadAllBytes(file);
#pragma warning disable CA5350 // The first part of the list has it; what counts is the second one.
            older.Add($"<key>{name}</key><data>{Convert.ToBase64String(SHA1.HashData(data))}</data>");
#pragma warning restore CA5350
            newer.Add($"<key>{name}</key><dict><key>hash2</key><data>{Convert.ToBase64String(SHA256.HashData(data))}</data></dict>");
        }

        return $"""
            <?xml version="1.0" encoding="UTF-8"?>
            <!DOCTYPE plist PUBLIC "-//Apple//DTD PLIST 1.0//EN" "http://www.apple.com/DTDs/PropertyList-1.0.dtd">
            <plist version="1.0">
            <dict>
            <key>files</key>
            <dict>
            {string.Join('\n', older)}
            </dict>
            <key>files2</key>
            <dict>
            {string.Join('\n', newer)}
            </dict>
            {Rules}
            </dict>
            </plist>

            """;
    }
}
