using System.ComponentModel;
using System.Diagnostics;
using Zerin.Engine;

namespace Kivo.Desktop;

/// <summary>
/// Tells a Linux desktop where the game is, and that addresses beginning with "kivo:" open it. The login page in the browser ends with
/// one; without this, its last button would lead nowhere. A family that keeps everything in a folder of its own leaves the
/// desktop, and the links of others, as they are.
/// </summary>
internal static class GameLinks
{
    private const string LinksName = "kivo-links.desktop";
    private const string MenuName = "kivo.desktop";
    private const string FamilysProgram = "Kivo";

    /// <summary>Other systems would need an installer that tells them.</summary>
    public static bool CanCome(LaunchOptions options) => !options.HasOwnData && OperatingSystem.IsLinux();

    public static void BringHere(LaunchOptions options)
    {
        var switches = $" --data {Quoted(options.DataFolder)} --content {Quoted(options.ContentFolder)} %u";
        if (Write(LinksName, options, switches, "MimeType=x-scheme-handler/kivo;\nNoDisplay=true"))
        {
            try
            {
                using var choice = Process.Start("xdg-mime", ["default", LinksName, "x-scheme-handler/kivo"]);
            }
            catch (Win32Exception e)
            {
                Log.Warning($"Links in the browser will not open the game: {e.Message}");
            }
        }
    }

    /// <summary>A game from a folder that was handed on, whose program has this name, is found in the menu from its first start on.</summary>
    public static void ShowInMenu(LaunchOptions options)
    {
        if (Path.GetFileName(Environment.ProcessPath) == FamilysProgram)
        {
            // Where its folder is gone, the entry isn't shown.
            var icon = Path.Combine(AppContext.BaseDirectory, "shipped", "icon.svg");
            Write(MenuName, options, "", $"Icon={icon}\nTryExec={Environment.ProcessPath}\nStartupWMClass={FamilysProgram}\nCategories=Game;Education;");
        }
    }

    private static bool Write(string name, LaunchOptions options, string switches, string more)
    {
        if (!CanCome(options) || Environment.ProcessPath is not { } program)
        {
            return false;
        }

        try
        {
            var entries = Path.Combine(
                Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create),
                "applications");
            Directory.CreateDirectory(entries);
            File.WriteAllText(Path.Combine(entries, name), $"""
                [Desktop Entry]
                Type=Application
                Name=Kivo
                Exec={Runtime()}{Quoted(program)}{switches}
                {more}

                """);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The desktop can't be told about the game: {e.Message}");
            return false;
        }
    }

    // Where .NET lies in somebody's home, the scripts say so to the game. The desktop has to, too.
    private static string Runtime() =>
        Environment.GetEnvironmentVariable("DOTNET_ROOT") is { Length: > 0 } place ? $"env {Quoted($"DOTNET_ROOT={place}")} " : "";

    // Such a file takes backslashes twice: once for its texts, once for quoted words. Some desktops can't read a quoted
    // program, so plain words stay as they are.
    private static string Quoted(string word) => word.All(static letter => char.IsAsciiLetterOrDigit(letter) || "/._-=".Contains(letter))
        ? word
        : "\"" + string.Concat(word.Select(static letter => letter switch
        {
            '\\' => @"\\\\",
            '"' or '`' or '$' => @"\\" + letter,
            '%' => "%%",
            _ => letter.ToString(),
        })) + "\"";
}
