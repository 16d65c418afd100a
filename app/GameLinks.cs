using System.ComponentModel;
using System.Diagnostics;
using Zerin.Engine;

namespace Kivo.Desktop;

/// <summary>
/// Tells a Linux desktop that addresses beginning with "kivo:" open this game. The login page in the browser ends with
/// one; without this, its last button would lead nowhere. A family that keeps everything in a folder of its own leaves the
/// desktop, and the links of others, as they are.
/// </summary>
internal static class GameLinks
{
    private const string EntryName = "kivo-links.desktop";

    /// <summary>Other systems would need an installer that tells them.</summary>
    public static bool CanCome(LaunchOptions options) => !options.HasOwnData && OperatingSystem.IsLinux();

    public static void BringHere(LaunchOptions options)
    {
        if (!CanCome(options) || Environment.ProcessPath is not { } program)
        {
            return;
        }

        try
        {
            var entries = Path.Combine(
                Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create),
                "applications");
            Directory.CreateDirectory(entries);
            File.WriteAllText(Path.Combine(entries, EntryName), $"""
                [Desktop Entry]
                Type=Application
                Name=Kivo
                Exec={Quoted(program)} --data {Quoted(options.DataFolder)} --content {Quoted(options.ContentFolder)} %u
                MimeType=x-scheme-handler/kivo;
                NoDisplay=true

                """);
            using var choice = Process.Start("xdg-mime", ["default", EntryName, "x-scheme-handler/kivo"]);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or Win32Exception)
        {
            Log.Warning($"Links in the browser will not open the game: {e.Message}");
        }
    }

    // Such a file takes backslashes twice: once for its texts, once for quoted words. Some desktops can't read a quoted
    // program, so plain words stay as they are.
    private static string Quoted(string word) => word.All(static letter => char.IsAsciiLetterOrDigit(letter) || "/._-".Contains(letter))
        ? word
        : "\"" + string.Concat(word.Select(static letter => letter switch
        {
            '\\' => @"\\\\",
            '"' or '`' or '$' => @"\\" + letter,
            '%' => "%%",
            _ => letter.ToString(),
        })) + "\"";
}
